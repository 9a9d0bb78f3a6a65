#include <gtest/gtest.h>

#include <filesystem>

// Gives the tests a temporary folder of their own, which is deleted at the end.
int main(int argc, char** argv) {
    testing::InitGoogleTest(&argc, argv);
    const auto folder = std::filesystem::temp_directory_path() / ("parlour_tests_" + std::to_string(getpid()));
    std::filesystem::create_directories(folder);
    setenv("TMPDIR", folder.c_str(), 1);
    const int result = RUN_ALL_TESTS();
    std::filesystem::remove_all(folder);
    return result;
}
