// Plays the client by a script:
//   drive --settings FILE --data DIR [--rest SECONDS] SCRIPT
// The script "-" is the standard input. If a line fails, its number is printed, and the program ends with status 1.
#include <fmt/format.h>

#include <cstdlib>
#include <fstream>
#include <iostream>
#include <sstream>
#include <vector>

#include "app/start.h"
#include "engine/input/driver.h"

namespace {

// Has to be kept in step with the commands in `Obey` and the options in `main`.
constexpr const char* kUsage =
    "drive --settings FILE --data DIR [--rest SECONDS] SCRIPT\n"
    "\n"
    "Plays the client by a script, one command a line; a script of \"-\" comes from the standard input:\n"
    "  tap NAME           wait NAME SECONDS   until it can be tapped\n"
    "  drag NAME X Y      expect NAME TEXT    a label in it shows this\n"
    "  type TEXT          run SECONDS\n"
    "  key back           picture FILE\n"
    "  names              what can be tapped now, with text and place\n"
    "X and Y are layout units from the middle of the screen, which is 720 high. --rest is the real time that\n"
    "passes in each frame of run and wait, 0.001 at first; take 0.016 for a client at its usual speed.\n";

// Reads a line word by word.
class Words {
public:
    explicit Words(const std::string& line) : in_(line) {}
    std::string Next() {
        std::string word;
        // Reading fails at the end of the line, so a missing argument is an error and not an empty
        // name.
        if (!(in_ >> word)) throw DriverError("missing argument");
        return word;
    }
    float Number() {
        float number = 0;
        // Stops where the number ends: "5s" gives 5 and leaves the "s", which `End` then reports.
        if (!(in_ >> number)) throw DriverError("missing number");
        return number;
    }
    std::string Rest() {
        std::string rest;
        // Drops the blanks before the text but keeps those inside and behind it. With nothing left
        // on the line the result is empty, not an error.
        std::getline(in_ >> std::ws, rest);
        return rest;
    }
    void End() {
        // Blanks at the end of the line, a carriage return among them, are skipped and do not
        // count as a word.
        if (const auto rest = Rest(); !rest.empty()) throw DriverError(fmt::format("unexpected '{}'", rest));
    }

private:
    std::istringstream in_;
};

void PrintNames(const Driver& driver) {
    for (const auto& target : driver.Names())
        std::cout << fmt::format("{}  \"{}\"  {:.0f} {:.0f}\n", target.name, target.text, target.at.x, target.at.y);
    // Lets a program that reads through a pipe see the names at once, not when the buffer is full.
    std::cout.flush();
}

// Runs one line or throws. The commands that take free text use up the line and return; the others
// go on to `End`, which refuses leftover words. By then the command has run, so "tap ok now" taps
// first and fails afterwards.
void Obey(Driver& driver, const std::string& line) {
    Words words(line);
    const std::string command = words.Next();
    if (command == "type") return driver.Type(words.Rest());
    if (command == "picture") return driver.Picture(words.Rest());
    if (command == "run") {
        driver.Run(words.Number());
    } else if (command == "key") {
        driver.Key(words.Next());
    } else if (command == "names") {
        PrintNames(driver);
    } else if (command == "tap") {
        driver.Tap(words.Next());
    } else if (command == "expect") {
        // The name gets a statement of its own because C++ does not fix the order in which the
        // arguments of one call are worked out.
        const auto name = words.Next();
        return driver.Expect(name, words.Rest());
    } else if (command == "wait") {
        const auto name = words.Next();
        driver.Wait(name, words.Number());
    } else if (command == "drag") {
        const auto name = words.Next();
        // Declarators are worked out from left to right, so x is read before y.
        const float x = words.Number(), y = words.Number();
        driver.Drag(name, x, y);
    } else {
        throw DriverError(fmt::format("there is no command '{}'", command));
    }
    words.End();
}

// Stops at the first line that throws, since later commands would build on a state that was not
// reached.
int Play(std::istream& script, Driver& driver) {
    std::string line;
    for (int number = 1; std::getline(script, line); ++number) {
        // Skipped lines still count in `number`. A # marks a comment only in the first column;
        // behind a blank it is taken for a command.
        if (line.find_first_not_of(" \t\r") == line.npos || line[0] == '#') continue;
        try {
            Obey(driver, line);
        } catch (const std::exception& error) {
            fmt::print(stderr, "line {}: {}: {}\n", number, line, error.what());
            return 1;
        }
    }
    return 0;
}

}  // namespace

// Ends with status 2 if the arguments, the script file or the start of the client fail, which
// tells these apart from the 1 of a failed script line.
int main(int argc, char** argv) {
    std::string script;
    Driver::Pace pace;
    // Collects the options meant for the client behind the program's name, in the form of an
    // ordinary argument list.
    std::vector<char*> forApp{argv[0]};
    for (int i = 1; i < argc; ++i) {
        const std::string_view option = argv[i];
        // An option that comes last has no value and falls through to the usage text, as an
        // unknown one does.
        const bool hasValue = option.starts_with("--") && i + 1 < argc;
        if (hasValue && option == "--rest") {
            pace.rest = std::strtod(argv[++i], nullptr);
        } else if (hasValue && (option == "--settings" || option == "--data")) {
            forApp.push_back(argv[i]);
            // Takes the value along with the option and moves `i` past it, so that it is not read
            // as the script.
            forApp.push_back(argv[++i]);
        } else if (script.empty() && !option.starts_with("--")) {
            script = option;
        } else {
            std::cerr << kUsage;
            return 2;
        }
    }
    std::ifstream file(script);
    // For "-" it does not matter whether a file of that name opened, since the standard input is
    // read instead.
    if (script.empty() || (script != "-" && !file)) {
        std::cerr << (script.empty() ? kUsage : fmt::format("cannot read '{}'\n", script));
        return 2;
    }
    // Opens no window by default; SDL_VIDEODRIVER=x11 shows one.
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    try {
        StartApp(static_cast<int>(forApp.size()), forApp.data());
    } catch (const std::exception& error) {
        fmt::print(stderr, "{}\n", error.what());
        return 2;
    }
    Driver driver(pace);
    return Play(script == "-" ? std::cin : file, driver);
}
