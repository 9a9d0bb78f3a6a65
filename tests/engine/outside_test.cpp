/*
 * Checks how the engine deals with things outside it: web requests, packed bundles, the browser
 * and sound. The other fixtures derive from OutsideTest, whose temporary folder holds the files a
 * test writes and whose Finish runs frames until a request has its result. Answers come from a
 * WebServer inside the test, and its list of requests shows what was really sent or that nothing
 * was sent. Environment variables, the resource folder and Device::headless belong to the whole
 * process, so the order in which a test changes them and sets them back matters.
 */
#include <SDL_mixer.h>
#include <SDL_surface.h>
#include <gtest/gtest.h>

#include <fstream>
#include <iterator>

#include "engine/device/audio.h"
#include "engine/device/bundles.h"
#include "engine/device/device.h"
#include "engine/device/http.h"
#include "engine/draw/resources.h"
#include "engine/motion/figure.h"
#include "engine/scene/world.h"
#include "tests/core/made_files.h"
#include "tests/happens.h"
#include "tests/web_server.h"

namespace {

namespace fs = std::filesystem;

struct OutsideTest : testing::Test {
    // The process id keeps test programs that run at the same time out of each other's folder.
    const fs::path folder = fs::temp_directory_path() / fmt::format("parlour-outside-{}", getpid());

    OutsideTest() { fs::create_directories(folder); }
    // Runs after the members of a derived fixture are gone, so the server of HttpTest has already
    // been destroyed here. The world is cleared before the folder its objects may have used is
    // removed.
    ~OutsideTest() override {
        World::Clear();
        fs::remove_all(folder);
    }
    // Time is passed in rather than measured, so a test can let a second of sound go by without
    // waiting for it.
    static void Frame(double seconds = 0.01) {
        World::Frame(seconds);
        World::EndFrame();
    }
    // Runs frames until a request is done, which must not happen in the frame that made it.
    template <class Request>
    static Request Finish(Request request) {
        // Holds for requests that fail without any network as well, such as one with an empty
        // address: callers can rely on a result never arriving inside the call that asked for it.
        EXPECT_FALSE(request.Done());
        EXPECT_TRUE(Happens([&] { return request.Done(); }));
        return request;
    }
    static std::string Read(const fs::path& file) {
        std::ifstream in(file, std::ios::binary);
        // A file that can't be opened gives an empty string, which lets a test poll for a file
        // that another process has yet to write.
        return {std::istreambuf_iterator<char>(in), {}};
    }
    static void Write(const fs::path& file, const std::string& bytes) {
        // The stream is a temporary, so the file is closed and its bytes are written out by the
        // end of this statement.
        std::ofstream(file, std::ios::binary) << bytes;
    }
};

struct HttpTest : OutsideTest {
    WebServer server{[this](const std::string& request) {
        // Cuts the path out of the request line. In "GET /plain HTTP/1.1" the first blank is at 3
        // and " HTTP" at 10, so 10 - 3 - 1 = 6 characters are taken from position 4: "/plain".
        const std::string path = request.substr(request.find(' ') + 1, request.find(" HTTP") - request.find(' ') - 1);
        if (path == "/missing") return std::string("HTTP/1.1 404 Not Found\r\nContent-Length: 4\r\n\r\ngone");
        if (path == "/slow") return std::string();
        if (path == "/longer") return WebServer::Ok(std::string(1 << 20, 'x'));
        if (path == "/moved") return Moved("/plain");
        if (path == "/escape") return Moved("file:///etc/hostname");
        // The blank after "Plain" is there on purpose: Header must return the value without it.
        return WebServer::Ok("answer to " + path, "X-Kind: Plain \r\n");
    }};
    // X-Old appears only in the redirect, so a test can tell whether headers of an earlier answer
    // leak into the final one.
    static std::string Moved(const std::string& to) {
        return fmt::format(
            "HTTP/1.1 302 Found\r\nX-Old: 1\r\nContent-Length: 0\r\nConnection: close\r\nLocation: {}\r\n\r\n", to);
    }
};

TEST_F(HttpTest, AnswersAreSeenInALaterFrame) {
    const Http got = Finish(Http::Get(server.Address("/moved")));
    EXPECT_EQ(got.Body(), "answer to /plain");
    EXPECT_EQ(got.Error(), "");
    EXPECT_EQ(got.Header("x-KIND"), "Plain");
    // Headers are those of the last answer in a chain of redirects; this one was sent with the
    // 302.
    EXPECT_EQ(got.Header("X-Old"), "");
    EXPECT_EQ(got.Progress(), 1);
    EXPECT_NE(server.Requests()[0].find("User-Agent: Parlour/1.0\r\n"), std::string::npos);
    const Http head = Finish(Http::Head(server.Address("/head")));
    // The handler doesn't look at the method and builds the same text for HEAD as for GET, yet no
    // body may be reported.
    EXPECT_EQ(head.Body(), "");
    EXPECT_EQ(head.Header("X-Kind"), "Plain");
}

TEST_F(HttpTest, FormsKeepTheirOrderAndFilesAreSentAtOnce) {
    Finish(Http::Post(server.Address("/form"), {{"uid", "Trần & co"}, {"a b", "1+1=2"}, {"empty", ""}}));
    // The length must be given, since a string built from the bare literal would end at the zero
    // byte.
    Finish(Http::PostBytes(server.Address("/bytes"), std::string("a\0b", 3), "application/octet-stream"));
    Finish(Http::PostFile(server.Address("/file"), {"photo", "me.png", "image/png", std::string(1'100'000, 'x')}));
    const auto sent = server.Requests();
    // In a form a blank becomes "+", so a real plus sign has to be sent as %2B. "ầ" is three bytes
    // in UTF-8 and thus three escapes, and a field without a value keeps its name and "=".
    EXPECT_TRUE(sent[0].ends_with("\r\n\r\nuid=Tr%E1%BA%A7n+%26+co&a+b=1%2B1%3D2&empty="));
    // Four bytes for the blank line that ends the headers plus three of body make 7.
    EXPECT_TRUE(sent[1].ends_with(std::string("\r\n\r\na\0b", 7)));
    EXPECT_NE(sent[2].find("name=\"photo\"; filename=\"me.png\"\r\nContent-Type: image/png"), std::string::npos);
    // With an Expect header the client would wait for the server's go-ahead before sending a large
    // body, which delays the upload.
    EXPECT_EQ(sent[2].find("Expect:"), std::string::npos);
    // Unlike in a form, a blank is %20 here, and the slash is escaped too, so the result fits into
    // a single part of a path.
    EXPECT_EQ(Http::Escape("a b~/ü"), "a%20b~%2F%C3%BC");
    // The query is cut off because it can carry keys that should not appear in messages.
    EXPECT_EQ(Http::Shown("https://host/page?key=secret"), "https://host/page");
}

TEST_F(HttpTest, FailedRequestsReportTheirError) {
    const Http missing = Finish(Http::Get(server.Address("/missing")));
    EXPECT_TRUE(missing.Failed());
    EXPECT_EQ(missing.Error(), "HTTP 404");
    // An HTTP error still keeps the body, so a caller can read the server's explanation.
    EXPECT_EQ(missing.Body(), "gone");
    // The limit is in bytes: "answer to /long" has 15 where 5 are allowed, and /longer sends
    // 1,048,576 where 524,288 are allowed.
    for (const auto& [path, most] : {std::pair("/long", 5), {"/longer", 1 << 19}})
        EXPECT_EQ(Finish(Http::Get(server.Address(path), most)).Error(), "the answer is too long");
    // A redirect must not lead to a local file any more than a direct request may. The remaining
    // addresses are empty, point to a port where no server is expected, or contain a blank.
    for (const std::string& address : {server.Address("/escape"), std::string("file:///etc/hostname"), std::string(""),
                                       std::string("http://localhost:1/"), std::string("http://a b/")}) {
        const Http failed = Finish(Http::Get(address));
        EXPECT_TRUE(failed.Failed()) << address;
        EXPECT_EQ(failed.Body(), "") << address;
    }
}

TEST_F(HttpTest, LocalAddressesBypassTheProxy) {
    // An exception list from the user's environment could let local addresses pass by itself and
    // hide a failure.
    for (const char* name : {"no_proxy", "NO_PROXY"}) unsetenv(name);
    for (const char* name : {"http_proxy", "all_proxy"}) setenv(name, "http://127.0.0.1:1", 1);
    for (const char* host : {"127.0.0.1", "LOCALHOST", "service.localhost"}) {
        std::string address = server.Address("/plain");
        // Needs an address that contains "localhost", whose 9 letters are swapped for the other
        // spelling of the host.
        address.replace(address.find("localhost"), 9, host);
        EXPECT_EQ(Finish(Http::Get(address)).Body(), "answer to /plain") << host;
    }
    // The counterpart to the loop: a host that isn't local does go to the proxy, and the error
    // names the proxy's address. Without this check the loop would also pass if the proxy settings
    // were ignored.
    EXPECT_NE(Finish(Http::Get("http://elsewhere.invalid/")).Error().find("127.0.0.1"), std::string::npos);
    // The variables would otherwise send requests of later tests in this process to the dead
    // proxy.
    for (const char* name : {"http_proxy", "all_proxy"}) unsetenv(name);
}

TEST_F(HttpTest, ACancelledRequestIsDoneAtOnceAndLetsTheServerGo) {
    Http slow = Http::Get(server.Address("/slow"));
    // Waits until the server has the request, so that Cancel interrupts a transfer under way and
    // not one that has yet to start.
    EXPECT_TRUE(Happens([this] { return !server.Requests().empty(); }));
    slow.Cancel();
    EXPECT_TRUE(slow.Done());
    EXPECT_EQ(slow.Error(), "cancelled");
    // Would fail if the cancelled request still kept the server busy. The frames run here also
    // give a late answer the chance to fill the cancelled request, which the next check rules out.
    EXPECT_EQ(Finish(Http::Get(server.Address("/next"))).Body(), "answer to /next");
    EXPECT_EQ(slow.Body(), "");
}

TEST_F(OutsideTest, SelfSignedCertificatesAreRefused) {
    WebServer server([](const std::string&) { return WebServer::Ok("secret"); }, true);
    EXPECT_TRUE(Finish(Http::Get(server.Address("/"))).Failed());
    // The connection ends during the handshake, before the client has sent its request.
    EXPECT_TRUE(server.Requests().empty());
}

struct BundleTest : OutsideTest {
    using Part = PackedFile;
    // Each archive goes to the same path, so a test that needs the bytes of one later reads them
    // before it packs another.
    fs::path Pack(const std::vector<Part>& parts) const { return ::Pack(folder / "packed.zip", parts); }
    // Returns the error of opening a file and checks that a bundle comes with no error and a
    // missing bundle with one. The opened bundle is a temporary and is dropped at once, so the
    // file isn't left loaded.
    std::string ErrorOf(const fs::path& file) const {
        std::string error;
        const bool opened = Bundle::Open(file, error) != nullptr;
        EXPECT_EQ(opened, error.empty());
        return error;
    }
};

TEST_F(BundleTest, ReadsItsEntriesAndIsLoadedOnlyOnce) {
    const fs::path file = Pack({{"art/"}, {"art/Cards.json", "{}"}, {"art/Cards.png", "picture"}});
    std::string error;
    auto bundle = Bundle::Open(file, error);
    ASSERT_TRUE(bundle) << error;
    // The folder entry "art/" is not listed, only files are.
    EXPECT_EQ(bundle->Names(), (std::vector<std::string>{"art/Cards.json", "art/Cards.png"}));
    EXPECT_EQ(bundle->Read("art/Cards.json"), "{}");
    EXPECT_EQ(bundle->Read("art/none.json"), std::nullopt);
    // The same file under another spelling of its path counts as loaded already, for as long as
    // the first bundle is held.
    EXPECT_NE(ErrorOf(folder / "." / "packed.zip"), "");
    bundle.reset();
    EXPECT_EQ(ErrorOf(file), "");
}

TEST_F(BundleTest, LoadedBundleAddsItsFilesToTheResources) {
    SDL_Surface* pixels = SDL_CreateRGBSurfaceWithFormat(0, 8, 8, 32, SDL_PIXELFORMAT_RGBA32);
    const std::string png = Resources::EncodePng(*pixels);
    SDL_FreeSurface(pixels);
    std::string error;
    // The names differ in case from the lookups below. The Broken atlas has no picture beside it
    // and must not keep the other files from being joined.
    const auto bundle = Bundle::Open(
        Pack({{"atlas/Joined.png", png},
              {"atlas/Joined.json", R"({"sprites": {"A": [0, 0, 8, 8, 0, 0, 0, 0]}})"},
              {"atlas/Broken.json"},
              {"textures/JOINED.png", png},
              {"Text/JOINED.txt", "1,words"},
              {"figures.json",
               R"({"JOINED": {"atlas": "Joined", "animations": {"a": {"frames": ["A"], "seconds": 3}}}})"}}),
        error);
    ASSERT_TRUE(bundle) << error;
    bundle->Join();
    EXPECT_TRUE(Resources::FindAtlas("Joined")->Has("A"));
    // The pointer is kept to show that a second Join leaves the texture in place, since others may
    // hold it.
    const Texture* joined = Resources::FindTexture("Textures/JOINED");
    EXPECT_TRUE(joined);
    bundle->Join();
    EXPECT_EQ(Resources::FindTexture("Textures/JOINED"), joined) << "joining a bundle again changes nothing";
    EXPECT_EQ(Resources::FindText("Text/Joined"), "1,words");
    auto* figure = Object::Make("figure")->Add<Figure>();
    figure->SetData("JOINED");
    figure->SetAnimation(0, "a", false);
    EXPECT_EQ(figure->Length(), 3);
}

// Each unwanted entry is packed together with a harmless one, and the archive must be refused as a
// whole, not just stripped of that entry. The names climb out of the folder, are absolute, use
// backslashes or a drive letter, or lack an allowed ending; the last two are a symbolic link and 2
// MiB of zeros.
TEST_F(BundleTest, HostileArchivesAreRefusedWhole) {
    for (const Part& part : std::vector<Part>{{"../out.png"},
                                              {"a/../../out.png"},
                                              {"/etc/out.png"},
                                              {"a\\..\\out.png"},
                                              {"c:out.png"},
                                              {"a\nb.png"},
                                              {"a//b.png"},
                                              {"code.so"},
                                              {"noending"},
                                              {"link.png", "/etc/passwd", S_IFLNK | 0777},
                                              {"bomb.png", std::string(2 << 20, '\0')}})
        EXPECT_NE(ErrorOf(Pack({{"fine.png"}, part})), "") << part.name;
    std::vector<Part> many;
    // Counts from 0 to 2000 inclusive, which makes 2001 entries. Their names all differ, so it is
    // the number that is refused.
    for (int i = 0; i <= 2000; ++i) many.push_back({std::to_string(i) + ".txt", ""});
    EXPECT_NE(ErrorOf(Pack(many)), "");
}

TEST_F(BundleTest, DamagedArchivesAreDetected) {
    const std::string whole = Read(Pack({{"a.txt", "some text that is kept"}}));
    // A zip file keeps its directory at the end, so the first half has none.
    Write(folder / "cut.zip", whole.substr(0, whole.size() / 2));
    EXPECT_NE(ErrorOf(folder / "cut.zip"), "");
    std::string changed = whole;
    // The first "a.txt" found is in the entry's own header. The name takes 5 bytes, so adding 8
    // lands shortly after it, and one flipped bit there leaves the size unchanged.
    changed[changed.find("a.txt") + 8] ^= 1;
    Write(folder / "changed.zip", changed);
    std::string error;
    const auto bundle = Bundle::Open(folder / "changed.zip", error);
    // The damage may be noticed on opening or only on reading; both are fine as long as no text
    // comes out.
    EXPECT_TRUE(!bundle || !bundle->Read("a.txt"));
}

TEST_F(BundleTest, TheStoreKeepsWhatItDownloadedByAddressAndVersion) {
    const std::string archive = Read(Pack({{"a.txt", "downloaded"}}));
    WebServer server([&](const std::string& request) {
        return WebServer::Ok(request.starts_with("GET /bad") ? "no archive" : archive);
    });
    BundleStore::SetFolder(folder / "cache");
    // The query looks like a path that climbs upwards, which must not influence where the store
    // puts its file.
    const std::string address = server.Address("/Game41?v=/../../x");
    EXPECT_FALSE(BundleStore::IsCached(address, 1));
    auto first = Finish(BundleStore::LoadOrDownload(address, 1));
    EXPECT_EQ(first.Error(), "");
    const auto bundle = first.Take();
    ASSERT_TRUE(bundle);
    EXPECT_EQ(bundle->Read("a.txt"), "downloaded");
    EXPECT_TRUE(BundleStore::IsCached(server.Address("/GAME41?v=/../../x"), 1));
    EXPECT_FALSE(BundleStore::IsCached(address, 2));

    // The copy is in the store, so nothing is downloaded and the server's count stays at 1. It
    // still fails, because the first bundle is held and a file can be loaded only once at a time.
    auto again = Finish(BundleStore::LoadOrDownload(address, 1));
    EXPECT_NE(again.Error(), "");
    EXPECT_FALSE(again.Take());
    EXPECT_EQ(server.Requests().size(), 1u);

    EXPECT_NE(Finish(BundleStore::LoadOrDownload(server.Address("/bad"), 1)).Error(), "");
    EXPECT_FALSE(BundleStore::IsCached(server.Address("/bad"), 1));
    EXPECT_NE(Finish(BundleStore::LoadOrDownload("ftp://host/file", 1)).Error(), "");
    // Just the good archive is left: the answer that was no archive has not left a file behind,
    // not even an unfinished one.
    EXPECT_EQ(std::distance(fs::directory_iterator(folder / "cache"), {}), 1);
    BundleStore::Clear();
    EXPECT_FALSE(BundleStore::IsCached(address, 1));
}

TEST_F(BundleTest, ADamagedCopyIsDownloadedAnew) {
    const std::string archive = Read(Pack({{"a.txt"}}));
    WebServer server([&](const std::string&) { return WebServer::Ok(archive); });
    BundleStore::SetFolder(folder / "cache");
    // The result isn't kept, so the bundle is free to be loaded again below.
    Finish(BundleStore::LoadOrDownload(server.Address("/"), 1));
    for (const auto& entry : fs::directory_iterator(folder / "cache")) Write(entry.path(), "damaged");
    EXPECT_TRUE(Finish(BundleStore::LoadOrDownload(server.Address("/"), 1)).Take());
    // One request for the first copy and one to replace the damaged one.
    EXPECT_EQ(server.Requests().size(), 2u);

    // Unfinished files of a killed app, from two hours ago and from just now.
    for (const char* name : {"old.bundle.new", "fresh.bundle.new"}) Write(folder / "cache" / name, "half");
    fs::last_write_time(folder / "cache/old.bundle.new", fs::file_time_type::clock::now() - std::chrono::hours(2));
    // Setting the folder again triggers the tidying. Age decides: the file from two hours ago
    // goes, the one just written stays.
    BundleStore::SetFolder(folder / "cache");
    EXPECT_FALSE(fs::exists(folder / "cache/old.bundle.new"));
    EXPECT_TRUE(fs::exists(folder / "cache/fresh.bundle.new"));

    auto cancelled = BundleStore::LoadOrDownload(server.Address("/other"), 1);
    cancelled.Cancel();
    EXPECT_EQ(cancelled.Error(), "cancelled");
    // The store accepts a file address although Http::Get refuses one.
    EXPECT_TRUE(Finish(BundleStore::LoadOrDownload("file://" + (folder / "packed.zip").string(), 0)).Take());
    EXPECT_NE(Finish(BundleStore::LoadFile(folder / "none.zip")).Error(), "");
}

TEST_F(OutsideTest, TheBrowserGetsWebAddressesOnlyAsOneArgument) {
    const std::string before = std::getenv("PATH");
    Write(folder / "xdg-open", "#!/bin/sh\necho \"$#:$1\" > \"${0%/*}/opened\"\n");
    fs::permissions(folder / "xdg-open", fs::perms::owner_all);
    // The folder comes first so that this script is found before an installed one.
    setenv("PATH", (folder.string() + ":" + before).c_str(), 1);
    Device::headless = false;
    // Refused are addresses without a host, with another scheme, with a leading dash or blank, or
    // with a line break or quote inside. Headless mode is off, so one let through by mistake would
    // really be opened.
    for (const char* address : {"", "https://", "file:///etc/passwd", "javascript:alert(1)", "-h", "http://a\nb",
                                "https://a\"b", "market://details", " http://a", "https:/a"})
        EXPECT_FALSE(Device::OpenAddress(address)) << address;
    // A shell would expand or run parts of this address. It must arrive unchanged as one argument,
    // and the scheme may be in capitals.
    const std::string address = "HTTPS://host/page?a=$(touch${IFS}hacked)&b=';ls;'";
    EXPECT_TRUE(Device::OpenAddress(address));
    EXPECT_TRUE(Happens([this, &address] { return Read(folder / "opened") == "1:" + address + "\n"; }));
    Device::headless = true;
    setenv("PATH", before.c_str(), 1);
    // In headless mode the address is only noted in lastAddress.
    EXPECT_TRUE(Device::OpenAddress("http://host/"));
    EXPECT_EQ(Device::lastAddress, "http://host/");
}

// There is no sound driver of this name, so the tests run as if there were no sound device.
[[maybe_unused]] const int g_noSound = setenv("SDL_AUDIODRIVER", "nothing", 1);

struct AudioTest : OutsideTest {
    AudioSource* source = Object::Make("sound")->Add<AudioSource>();

    AudioTest() {
        source->clip = AudioClip::Add("Half", Wave(0.5));
        AudioClip::Add("Long", Wave(1));
    }
};

TEST_F(AudioTest, SoundsAreFoundWhateverTheirCaseAndUnknownOnesAreSilent) {
    // Kept because the resource folder outlives this test, while the temporary one is removed with
    // the fixture.
    const fs::path before = Resources::Folder();
    fs::create_directories(folder / "sound");
    Write(folder / "sound" / "Blip of a Test.wav", Wave(0.25));
    Resources::SetFolder(folder);
    ASSERT_TRUE(AudioClip::Find("Sound/BLIP OF A TEST"));
    EXPECT_NEAR(AudioClip::Find("Sound/BLIP OF A TEST")->seconds, 0.25, 0.01);
    EXPECT_FALSE(AudioClip::Find("/etc/passwd"));
    // Four bytes are merely the start of a WAV header, so no clip is made.
    EXPECT_FALSE(AudioClip::Add("broken", "RIFF"));
    AudioClip::PlayOnce("none");
    // Find returns null for an unknown name, and playing null must be harmless.
    source->PlayOneShot(AudioClip::Find("none"));
    source->clip = AudioClip::Find("none");
    source->Play();
    EXPECT_FALSE(source->IsPlaying());
    Resources::SetFolder(before);
}

// The half-second clip starts at 0 and the one-second clip at 0.4, so the source is busy until
// 1.4. It still plays at 0.4 + 0.9 = 1.3 and has ended at 1.45.
TEST_F(AudioTest, MutedSourceCountsAsPlayingUntilItsSoundsEnd) {
    source->SetMute(true);
    source->Play();
    Frame(0.4);
    EXPECT_TRUE(source->IsPlaying());
    source->PlayOneShot(AudioClip::Find("long"), 0.5f);
    // A one-shot sound plays beside the source's own clip and doesn't replace it.
    EXPECT_EQ(source->clip->name, "Half");
    Frame(0.9);
    EXPECT_TRUE(source->IsPlaying());
    Frame(0.15);
    EXPECT_FALSE(source->IsPlaying());
    source->Play();
    source->Stop();
    EXPECT_FALSE(source->IsPlaying());
}

TEST_F(AudioTest, LoopingCanBeSwitchedDuringPlayback) {
    source->Play();
    source->loop = true;
    // 14 frames make 1.4 seconds, which is two full rounds of the half-second clip and 0.4 of a
    // third.
    for (int i = 0; i < 14; ++i) Frame(0.1);
    source->SetVolume(0.2f);
    EXPECT_TRUE(source->IsPlaying());
    // Switching the loop off lets the current round finish: the clip still plays at 1.41 and ends
    // at 1.5, before the next five frames are over.
    source->loop = false;
    Frame(0.01);
    EXPECT_TRUE(source->IsPlaying());
    for (int i = 0; i < 5; ++i) Frame(0.1);
    EXPECT_FALSE(source->IsPlaying());
}

TEST_F(AudioTest, RepeatedSoundInOneFrameIsPlayedOnce) {
    source->clip = AudioClip::Add("Half", Wave(60));  // so long that none ends too early on a busy machine
    // The checks count the playing channels of the whole mixer, so sounds left from earlier tests
    // have to go first.
    Mix_HaltChannel(-1);
    const auto playing = [] { return Mix_Playing(-1); };
    for (int i = 0; i < 7; ++i) AudioClip::PlayOnce("half", 0.5f);
    EXPECT_EQ(playing(), 1);
    AudioClip::PlayOnce("half", 0.6f);
    EXPECT_EQ(playing(), 2) << "a louder sound is played, too";
    source->loop = true;
    source->Play();
    EXPECT_EQ(playing(), 3) << "a loop is played in any case";
    // A new frame forgets what was played in the last one, so the quieter volume of 0.5 is heard
    // again.
    Frame();
    AudioClip::PlayOnce("half", 0.5f);
    EXPECT_EQ(playing(), 4);
}

}  // namespace
