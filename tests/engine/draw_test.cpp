/*
 * Checks how a scene becomes a picture. The first tests need no window: they look at the order of
 * panels and widgets, inherited alpha, marks in texts and the size of labels. The picture tests
 * share one offscreen window, build a scene from blocks of plain colour, save what is drawn and
 * look at single pixels. Further tests cover photos with misleading contents, the sheet of letters
 * and the repainting of changed areas only. The scene, the resources and the painter's settings
 * are shared, so each test must leave them as the next one expects.
 */
#include <SDL.h>
#include <SDL_image.h>
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <sys/resource.h>
#include <zlib.h>

#include <ctime>
#include <fstream>
#include <random>

#include "engine/device/window.h"
#include "engine/draw/font.h"
#include "engine/draw/pixels.h"
#include "engine/input/collider.h"
#include "engine/scene/world.h"
#include "engine/widgets/label.h"
#include "engine/widgets/painter.h"
#include "engine/widgets/spotlight.h"
#include "engine/widgets/sprite.h"
#include "tests/engine/painted.h"

namespace {

using testing::Test;

template <class T>
T* Make(const char* name, Object* parent = nullptr, Vec2 at = {}) {
    return Object::Make(name, parent, at)->Add<T>();
}

struct DrawTest : Test {
    void TearDown() override { World::Clear(); }

    // Each panel gets one widget of its own name, because Order lists widgets and would not show
    // an empty panel.
    static Panel* Layer(const char* name, int depth, int order, Object* parent = nullptr) {
        auto* panel = Make<Panel>(name, parent);
        panel->SetDepth(depth);
        panel->SetSortingOrder(order);
        Make<Widget>(name, panel->object);
        return panel;
    }
    // Lists widgets from the lowest to the topmost, each name followed by a space.
    static std::string Order() {
        std::string names;
        for (const auto& layer : DrawOrder::Layers())
            for (const Widget* widget : layer->widgets) names += widget->object->name + ' ';
        return names;
    }
};

TEST_F(DrawTest, PanelsLieByDepthAndThoseInsideThemByOrder) {
    Panel* popup = Layer("popup", 300, 0);
    Layer("notice", 1000, 10);
    Layer("base", 0, 50);
    Layer("list", 900, 1, popup->object);
    Layer("head", 5, 2, popup->object);
    Panel* closed = Layer("closed", -1, 0);
    Layer("insideClosed", 10, 10, closed->object);
    Panel* tab = Layer("tab", 400, -1);
    Make<Widget>("loose");
    // Outer panels follow their depth alone, so "base" with order 50 lies below "notice" with
    // order 10. Inside the popup the order decides: "list" comes before "head" although its depth
    // is 900 against 5. A negative depth or order hides a panel with all that is inside it, and a
    // widget without a panel lies below them all.
    EXPECT_EQ(Order(), "loose base popup list head notice ");

    closed->SetDepth(301);
    tab->SetSortingOrder(0);
    EXPECT_EQ(Order(), "loose base popup list head closed insideClosed tab notice ");
    EXPECT_TRUE(closed->Shown());
    popup->object->SetActive(false);
    closed->object->SetParent(tab->object);
    // Hiding "tab" also hides "closed", which is now inside it. Its object stays active all the
    // same, so Shown and Active answer different questions.
    tab->SetDepth(-100);
    EXPECT_EQ(Order(), "loose base notice ");
    EXPECT_FALSE(closed->Shown());
    EXPECT_TRUE(closed->object->Active());
    // The order must be right at once, without waiting for the end of the frame.
    World::Find("notice")->Destroy();
    EXPECT_EQ(Order(), "loose base ");
}

TEST_F(DrawTest, WidgetsLieByDepthThenInTheOrderOfTheScene) {
    Object* table = Object::Make("table");
    auto* a = Make<Widget>("a", table);
    auto* b = Make<Widget>("b", table);
    Make<Widget>("inB", b->object);
    auto* area = Make<Collider>("area", table);
    Make<Collider>("above", table)->SetDepth(1);
    // With equal depths the scene decides, and a child comes right after its parent, before the
    // next sibling.
    EXPECT_EQ(Order(), "a b inB ");
    EXPECT_EQ(DrawOrder::Colliders().front(), area);
    a->SetDepth(2);
    area->SetDepth(2);
    EXPECT_EQ(Order(), "b inB a ");
    EXPECT_EQ(DrawOrder::Colliders().back(), area);
    // Switching off the widget leaves its object active, so the child is still drawn.
    b->SetEnabled(false);
    EXPECT_EQ(Order(), "inB a ");
    b->object->SetParent(Layer("panel", 0, 0)->object);
    // The child moves to the layer of its new panel. "a" stays below that panel despite its depth
    // of 2, because depths of widgets count only within one layer.
    EXPECT_EQ(Order(), "a panel inB ");
}

TEST_F(DrawTest, AlphaIncludesThatOfAllParents) {
    auto* outer = Make<Panel>("outer");
    auto* plate = Make<Widget>("plate", outer->object);
    auto* inner = Make<Panel>("inner", plate->object);
    auto* text = Make<Widget>("text", inner->object);
    auto* area = text->object->Add<Collider>();
    EXPECT_EQ(text->FinalAlpha(), 1);
    outer->SetAlpha(0.5f);
    plate->SetAlpha(0.5f);
    inner->SetAlpha(0.5f);
    text->SetAlpha(0.5f);
    EXPECT_FLOAT_EQ(plate->FinalAlpha(), 0.25f);
    // Four factors of 0.5 give 0.0625: the two panels, the plate between them and the text itself.
    // The collider shares the object of the text and gets the same value. Once the inner panel
    // hangs directly under the outer one, the plate's factor drops out and 0.125 remains.
    EXPECT_FLOAT_EQ(text->FinalAlpha(), 0.0625f);
    EXPECT_FLOAT_EQ(area->FinalAlpha(), 0.0625f);
    inner->object->SetParent(outer->object);
    EXPECT_FLOAT_EQ(text->FinalAlpha(), 0.125f);
    outer->SetAlpha(0);
    EXPECT_LT(area->FinalAlpha(), kInvisible);
}

// Returns the letters of a text, with a * after those whose green isn't 255, B for bold and I for italic.
std::string Told(std::string_view text) {
    std::vector<Written> letters;
    Read(text, true, letters);
    std::string told;
    for (const Written& one : letters) {
        told += Spelling(one.letter);
        // Letters are white by default, so their green is 255. The mark [00ff00] keeps it at 255
        // and leaves no star, which is why "c" has none in the first case below.
        if (one.color.g != 255) told += '*';
        if (one.bold) told += 'B';
        if (one.italic) told += 'I';
    }
    return told;
}

TEST(MarkupTest, MarksNestAndInvalidMarksStayText) {
    // Colours form a stack: [-] returns to the previous one, and does nothing when none is left.
    // Bold and italic are counted apart, so [/b] leaves italic on, and two [b] need two [/b]. Only
    // six hex digits make a colour. Control characters except the line break vanish, accents stay,
    // and each broken UTF-8 sequence becomes one replacement character.
    const std::pair<std::string_view, std::string_view> cases[] = {
        {"a[FF0000]b[00ff00]c[-]d[-]e", "ab*cd*e"},
        {"[C80000]12", "1*2*"},
        {"[b]a[i]b[/b]c[/i]d", "aBbBIcId"},
        {"[b]a[b]b[/b]c", "aBbBcB"},
        {"[-][/b][/i]a[-]", "a"},
        {"[", "["},
        {"[b", "[b"},
        {"[x][12345][1234567][GG0000][-1234]", "[x][12345][1234567][GG0000][-1234]"},
        {"[[FF0000]]", "[]*"},
        {"a\nb\tc\r\x01", "a\nbc"},
        {"\xff\xc3(\xe1\xba", "\uFFFD\uFFFD(\uFFFD"},
        {"Ế e\xcc\x82\xcc\x81 \u200B\u202Eน้ำ", "Ế e\xcc\x82\xcc\x81 น้ำ"},
        {"👍🏽 👩🏿‍🚀 1\u20E3", "👍 👩🚀 1"},  // skin tones, two joined emoji, and a keycap
    };
    for (const auto& [text, told] : cases) EXPECT_EQ(Told(text), told) << text;
}

TEST_F(DrawTest, TextSizeIsUpdatedImmediately) {
    auto* label = Make<Label>("label");
    // Reads the size right after setting the text, with no frame in between, so the label must not
    // answer with an old size.
    const auto width = [&](std::string_view text) {
        label->SetText(text);
        return label->PrintedSize().x;
    };
    EXPECT_EQ(label->PrintedSize(), Vec2{});
    label->SetFontSize(20);
    const float one = width("12,500 G");
    EXPECT_GT(one, 60);
    EXPECT_LT(one, 100);
    EXPECT_EQ(width("[FFC937]12,500[-] G"), one);
    // Five digits aren't a colour, so the mark is printed and takes up room.
    EXPECT_GT(width("[FFC93]12,500[-] G"), one + 50);
    EXPECT_NE(width("👍"), width("\U0010FFFD")) << "the emoji must not look like a missing character";
    label->object->SetActive(false);
    label->SetFontSize(40);
    // A label is measured even when its object is inactive.
    EXPECT_NEAR(width("12,500 G"), one * 2, 0.1);
    EXPECT_EQ(label->PrintedSize().y, 40 + label->LineSpacing());

    // At size 40 the text needs twice this width, so it has to shrink to fit.
    label->SetSize(static_cast<int>(one) + 1, 30);
    label->SetFlow(Label::Flow::kShrink);
    EXPECT_LE(label->PrintedSize().x, label->Width());
    label->SetFlow(Label::Flow::kWrap);
    // The last word is too long for a line of its own and must be broken inside.
    EXPECT_LE(width("12,500 G 12,500 G unbreakablewords"), label->Width());
    label->SetFontSize(20);
    label->SetText("12,500 G 12,500 G\n\n12");
    // The box is just wide enough for one "12,500 G", so the first line wraps into two. The empty
    // line and "12" make four.
    EXPECT_EQ(label->PrintedSize().y, 4 * (20 + label->LineSpacing()));

    label->SetFontSize(40);
    label->SetFlow(Label::Flow::kFit);
    label->SetSize(300, 90);
    label->SetText("One line of two, three or four words");
    EXPECT_LE(label->PrintedSize().x, 300);
    EXPECT_LE(label->PrintedSize().y, 90);
    label->SetHeight(400);
    // The size is found anew from the font size that was set. If it started from the shrunken one,
    // the text couldn't grow again in the higher box.
    EXPECT_GT(label->PrintedSize().y, 90);
}

// These tests share one window, because opening one takes far longer than drawing.
struct PictureTest : DrawTest {
    static void SetUpTestSuite() { Window::Open({.width = 320, .height = 180, .offscreen = true}); }
    static void TearDownTestSuite() { Window::Close(); }
    void SetUp() override {
        // A test may leave the window at another size, and At counts on 320 x 180.
        Window::Resize(320, 180);
        root = Make<UIRoot>("UI Root")->object;
        // Three pixels of each colour lie side by side, and each sprite takes the middle one, so
        // smoothing can't mix in another colour. For i = 4 the shift is 4 / 3 * 8 = 8, which gives
        // 00FF00FF, an opaque green. "far" reaches beyond the ninth pixel, and "odd" has one
        // number instead of eight.
        const Pixels paint = NewPixels(9, 1);
        for (int i = 0; i < 9; ++i)
            static_cast<uint32_t*>(paint->pixels)[i] = SDL_SwapBE32(0xFF | 0xFF000000 >> i / 3 * 8);
        const std::string json = R"({"scale": 1, "sprites": {"red": [1,0,1,1,0,0,0,0], "green": [4,0,1,1,0,0,0,0],
                                     "blue": [7,0,1,1,0,0,0,0], "far": [8,0,2,1,0,0,0,0], "odd": [1]}})";
        ASSERT_TRUE(Resources::AddAtlas("dots", json, Resources::EncodePng(*paint)));
    }
    void TearDown() override {
        // Some tests turn patches on, and the setting would last into the next test. The scene is
        // cleared before the resources its sprites use.
        Painter::PaintInPatches(false);
        DrawTest::TearDown();
        Resources::Clear();
    }

    Sprite* Block(const char* color, Vec2 at, int size = 80, Object* parent = nullptr) {
        auto* sprite = Make<Sprite>(color, parent ? parent : root, at);
        sprite->SetAtlas("dots");
        sprite->SetSprite(color);
        sprite->SetSize(size, size);
        return sprite;
    }
    static void Frame() { Window::Frame(1.0 / 60); }
    static Pixels Look() {
        // The process number keeps test runs at the same time from overwriting each other's
        // picture.
        const auto file = std::filesystem::temp_directory_path() / fmt::format("parlour-look-{}.png", ::getpid());
        EXPECT_TRUE(Window::SavePicture(file));
        std::ifstream in(file, std::ios::binary);
        const std::string bytes{std::istreambuf_iterator<char>(in), {}};
        std::filesystem::remove(file);
        return DecodePicture(bytes);
    }
    // Returns the colour at a place in layout units, as RRGGBB.
    static std::string At(const Pixels& seen, Vec2 place) {
        // The window shows 1280 x 720 units on 320 x 180 pixels, so a pixel is 4 units wide. Zero
        // lies in the middle and y grows upwards: {60, 0} is the pixel 175, 90.
        const int x = static_cast<int>(160 + place.x / 4), y = static_cast<int>(90 - place.y / 4);
        // Rows are found by pitch, which may be larger than the width of the pixels in bytes.
        const auto* row = reinterpret_cast<uint32_t*>(static_cast<char*>(seen->pixels) + y * seen->pitch);
        return fmt::format("{:06X}", SDL_SwapBE32(row[x]) >> 8);
    }
    Object* root = nullptr;
};

TEST_F(PictureTest, PictureWithAFixedShapeIsCenteredInTheWindow) {
    auto* panel = Make<Panel>("panel", root);
    // The clip reaches 40 units to each side and the block 80, so 30 is green and 60 is cut off.
    panel->SetClip({0, 0}, {80, 80});
    Block("green", {0, 0}, 160, panel->object);
    Painter::KeepShape({1, 1});
    const Pixels seen = Look();
    // The shape is a setting of the painter, so it is reset before a check can fail.
    Painter::KeepShape({});
    EXPECT_EQ(seen->w, 180);
    const float middle = -280;  // the saved picture lacks the black bar on the left: 70 pixels of 4 units each
    EXPECT_EQ(At(seen, {middle + 30, 0}), "00FF00");
    EXPECT_EQ(At(seen, {middle + 60, 0}), "000000");
}

TEST_F(PictureTest, LateAtlasChangesShownSprites) {
    Block("red", {0, 0});
    EXPECT_EQ(At(Look(), {0, 0}), "FF0000");
    const Pixels paint = NewPixels(1, 1);
    *static_cast<uint32_t*>(paint->pixels) = SDL_SwapBE32(0x00FF00FF);
    // The new atlas has the same name but holds green under "red". The sprite on the screen must
    // change without being set again.
    Resources::AddAtlas("dots", R"({"sprites": {"red": [0,0,1,1,0,0,0,0]}})", Resources::EncodePng(*paint));
    EXPECT_EQ(At(Look(), {0, 0}), "00FF00");
}

TEST_F(PictureTest, DepthClipAndAlphaDecideWhatIsVisible) {
    Block("red", {});
    Block("green", {40, 0})->SetDepth(-1);
    // Turned by 60 degrees, the block reaches only 40 * 0.5 = 20 units to each side, from 180 to
    // 220.
    Block("blue", {200, 0})->object->SetLocalAngles({0, 60, 0});
    Block("missing", {-200, 0});
    Block("far", {-200, 0});
    Block("", {-200, 0});
    auto* hidden = Make<Panel>("hidden", root);
    hidden->SetSortingOrder(-2);
    Block("blue", {}, 80, hidden->object);
    auto* half = Make<Panel>("half", root, {0, 200});
    // The clip ends 20 units from the middle, so the place 30 is empty although the block would
    // reach 40.
    half->SetClip({}, {40, 400});
    half->SetAlpha(0.5f);
    Sprite* faded = Block("red", {}, 80, half->object);
    Frame();
    const Pixels seen = Look();
    EXPECT_EQ(At(seen, {}), "FF0000");
    EXPECT_EQ(At(seen, {60, 0}), "00FF00");
    EXPECT_EQ(At(seen, {200, 0}), "0000FF");
    EXPECT_EQ(At(seen, {228, 0}), "000000") << "a block turned by 60 degrees is half as wide";
    EXPECT_EQ(At(seen, {-200, 0}), "000000");
    EXPECT_THAT(At(seen, {0, 200}), testing::AnyOf("7F0000", "800000"));
    EXPECT_EQ(At(seen, {30, 200}), "000000") << "nothing is drawn outside the clip";
    // A name that isn't in the atlas and a sprite outside the picture are both reported. An empty
    // name means no sprite and isn't.
    EXPECT_THAT(Resources::Missing(), testing::ElementsAre("dots/missing", "dots/far"));

    half->SetAlpha(0.0005f);
    Block("green", {30, 200}, 80, half->object);
    EXPECT_LT(faded->FinalAlpha(), kInvisible);
    EXPECT_EQ(At(Look(), {0, 200}), "000000");
}

TEST_F(PictureTest, AStillScreenIsNotDrawnAgain) {
    Sprite* block = Block("red", {});
    auto* closed = Make<Panel>("closed");
    closed->SetDepth(-100);
    Sprite* unseen = Block("red", {}, 80, closed->object);
    // Draws the new scene once, so later updates can only come from the changes below.
    Frame();
    EXPECT_FALSE(Painter::Update());
    // This block is in a hidden panel, so moving it must not cause any drawing.
    unseen->object->SetLocalPosition({5, 5});
    World::Frame(1);
    EXPECT_FALSE(Painter::Update());
    block->object->SetLocalPosition({5, 5});
    // A visible change is drawn once. The second update has nothing left to do.
    EXPECT_TRUE(Painter::Update());
    EXPECT_FALSE(Painter::Update());
    Window::Curtain curtain{.opacity = 1};
    Window::curtains.push_back(&curtain);
    EXPECT_EQ(At(Look(), {}), "000000");
    // The list holds a pointer to a local curtain, so it must be emptied before the test ends.
    Window::curtains.clear();
    EXPECT_EQ(At(Look(), {}), "FF0000");
}

std::unique_ptr<Texture> TextureFrom(std::string_view photo) { return Resources::TextureOf(ReadForScreen(photo)); }

TEST_F(PictureTest, AReleasedPictureShowsAsNothing) {
    auto photo = TextureFrom(Resources::EncodePng(*NewPixels(2, 2)));
    EXPECT_EQ(TextureFrom("\x89PNG\r\n\x1a\n rubbish that is long enough"), nullptr);
    auto white = NewPixels(2, 2);
    SDL_FillRect(white.get(), nullptr, 0xFFFFFFFF);
    photo = TextureFrom(Resources::EncodePng(*white));
    auto* picture = Make<Picture>("photo", root);
    picture->SetTexture(photo.get());
    EXPECT_EQ(At(Look(), {}), "FFFFFF");
    // The picture doesn't keep the texture alive. Its release alone must cause a new drawing, and
    // the picture then has no texture.
    photo.reset();
    EXPECT_TRUE(Painter::Update());
    EXPECT_EQ(At(Look(), {}), "000000");
    EXPECT_FALSE(picture->GetTexture());
}

std::string Jpeg(int width, int height) {
    std::string bytes(1 << 16, '\0');
    SDL_RWops* stream = SDL_RWFromMem(bytes.data(), static_cast<int>(bytes.size()));
    // The 0 leaves the stream open, so that its position afterwards tells how long the photo is.
    EXPECT_EQ(IMG_SaveJPG_RW(NewPixels(width, height).get(), stream, 0, 90), 0);
    bytes.resize(static_cast<size_t>(SDL_RWtell(stream)));
    SDL_RWclose(stream);
    return bytes;
}

// Returns a progressive photo of 8 x 8 pixels with this many scans. Each scan takes time to decode.
std::string WithScans(int count) {
    const std::string plain = Jpeg(8, 8);
    // The scan begins at the marker FF DA and lasts until the two bytes of the end marker.
    const size_t begin = plain.find("\xFF\xDA"), end = plain.size() - 2;
    std::string scan = plain.substr(begin, end - begin), photo = plain.substr(0, begin);
    // Changing the frame marker from C0 to C2 declares the photo progressive. Byte 12 of the scan
    // is the last coefficient it covers. It is set to 0 because a progressive scan that starts
    // with coefficient 0 may hold no others.
    photo[photo.find("\xFF\xC0") + 1] = '\xC2';
    scan[12] = 0;
    while (count-- > 0) photo += scan;
    return photo + plain.substr(end);
}

TEST_F(PictureTest, PhotosThatHideTheirRealSizeAreRefused) {
    const std::string plain = Jpeg(30, 20);
    ASSERT_TRUE(DecodePicture(plain));
    // Some JPEG markers have no length. A careless check takes the next marker for a length, and finds a false size
    // that far behind it.
    for (const char mark : {'\x01', '\xD0'}) {
        std::string photo = plain;
        photo.insert(2, {'\xFF', mark});
        // The bytes after the inserted marker are FF E0, the start of the next marker. Read as a
        // length, they lead to position 4 + 0xFFE0, and there the added frame header claims a size
        // of 1 x 1.
        photo.resize(4 + 0xFFE0);
        photo += {'\xFF', '\xC0', 0, 11, 8, 0, 1, 0, 1, 1, 0, 0, 0};
        EXPECT_FALSE(DecodePicture(photo));
    }
    // The limit on scans must lie somewhere from 10 to 59.
    EXPECT_TRUE(DecodePicture(WithScans(10)));
    EXPECT_FALSE(DecodePicture(WithScans(60)));
    // The length of 122 is made up of its own two bytes and 60 marks of two bytes each.
    std::string note{'\xFF', '\xFE', 0, 122};
    for (int i = 0; i < 60; ++i) note += "\xFF\xDA";
    EXPECT_TRUE(DecodePicture(std::string(plain).insert(2, note))) << "scan marks inside a comment must not count";
    const auto megabytes = [] {
        rusage used{};
        getrusage(RUSAGE_SELF, &used);
        // Linux gives this peak in kilobytes. It never falls, so a short burst of memory shows up
        // as well.
        return used.ru_maxrss >> 10;
    };
    const auto before = megabytes();
    // The first 33 bytes are the signature with 8 and the header part with 25. The part after them
    // claims a length of 0x7FFFFFFF, almost two gigabytes.
    const std::string head = Resources::EncodePng(*NewPixels(8, 8)).substr(0, 33);
    EXPECT_FALSE(DecodePicture(head + "\x7F\xFF\xFF\xFFtEXtnotes"));
    EXPECT_LT(megabytes() - before, 500) << "a false length must not cost two gigabytes";
    const auto large = TextureFrom(Jpeg(4000, 400));
    // Large photos are reduced to 1280 pixels in width and keep their shape, here ten to one.
    EXPECT_EQ((std::pair{large->width, large->height}), (std::pair{1280, 128}));
}

std::string BigEndian(size_t number) {
    const uint32_t turned = SDL_SwapBE32(static_cast<uint32_t>(number));
    return {reinterpret_cast<const char*>(&turned), sizeof turned};
}

std::string PngPart(const std::string& kind, const std::string& data) {
    const std::string body = kind + data;
    // The length counts the data alone, but the checksum covers the kind as well.
    return BigEndian(data.size()) + body +
           BigEndian(crc32(0, reinterpret_cast<const Bytef*>(body.data()), static_cast<uInt>(body.size())));
}

// Returns a PNG picture of 8 x 8 pixels. `kind` holds its bit depth, colour type, packing, filter, and whether it is
// interlaced.
std::string Png(const std::string& kind, const std::string& packed) {
    // Colour type 3 needs a palette. One entry is enough, because the packed pixels are all zero.
    return "\x89PNG\r\n\x1a\n" + PngPart("IHDR", BigEndian(8) + BigEndian(8) + kind) +
           (kind[1] == 3 ? PngPart("PLTE", std::string(3, '\x40')) : "") + PngPart("IDAT", packed) +
           PngPart("IEND", "");
}

// Packs `times` blocks of `zeros` zeros. A megabyte takes only about a thousand bytes.
std::string Packed(size_t zeros, int times = 1) {
    constexpr size_t kHead = 2;
    std::string plain(zeros, '\0'), packed(zeros / 500 + 100, '\0');
    z_stream stream{.next_in = reinterpret_cast<Bytef*>(plain.data()),
                    .avail_in = static_cast<uInt>(plain.size()),
                    .next_out = reinterpret_cast<Bytef*>(packed.data()),
                    .avail_out = static_cast<uInt>(packed.size())};
    EXPECT_EQ(deflateInit(&stream, Z_BEST_COMPRESSION), Z_OK);
    // A full flush ends on a whole byte and makes what follows independent of what came before.
    // The block can therefore be repeated, without the two header bytes, which may occur only
    // once.
    EXPECT_EQ(deflate(&stream, Z_FULL_FLUSH), Z_OK);
    const size_t end = stream.total_out;
    EXPECT_EQ(deflate(&stream, Z_FINISH), Z_STREAM_END);
    deflateEnd(&stream);
    std::string all = packed.substr(0, kHead);
    while (times-- > 0) all.append(packed, kHead, end - kHead);
    return all.append(packed, end, stream.total_out - end);
}

TEST_F(PictureTest, PhotoWithTooMuchPixelDataIsRefused) {
    using namespace std::string_literals;
    // Each of the 8 rows has one filter byte before its pixels, so 16 bits with four channels need
    // 8 * (1 + 64) bytes. Interlacing splits the picture into seven passes with 15 rows in all, so
    // 15 filter bytes. The suffix s keeps the zeros inside the literals.
    const std::tuple<const char*, std::string, size_t> honest[] = {{"grey", "\x08\0\0\0\0"s, 8 * (1 + 8)},
                                                                   {"two tones", "\x01\0\0\0\0"s, 8 * (1 + 1)},
                                                                   {"palette", "\x08\x03\0\0\0"s, 8 * (1 + 8)},
                                                                   {"16 bits", "\x10\x06\0\0\0"s, 8 * (1 + 64)},
                                                                   {"interlaced", "\x10\x06\0\0\x01"s, 15 + 8 * 64}};
    for (const auto& [name, kind, bytes] : honest) EXPECT_TRUE(ReadForScreen(Png(kind, Packed(bytes))).pixels) << name;
    EXPECT_TRUE(ReadForScreen(Jpeg(30, 20)).pixels);

    // A picture of this kind needs 8 * (1 + 32) = 264 bytes, but this one unpacks to 7000
    // megabytes.
    const std::string endless = Png("\x08\x06\0\0\0"s, Packed(1 << 20, 7000));
    const auto before = std::clock();
    EXPECT_FALSE(ReadForScreen(endless).pixels);
    EXPECT_LT(std::clock() - before, CLOCKS_PER_SEC) << "the seven gigabytes must not be unpacked";
}

// The sheet of drawn letters fills up now and then, even between a letter and its outline.
TEST_F(PictureTest, ALetterAndItsOutlineAreOnOneSheet) {
    for (int pixels = 150; pixels < 160; ++pixels)
        for (Letter letter = 'A'; letter <= 'z'; ++letter) {
            const Glyph outline = Font::Named("bold").Draw(letter, pixels, 4);
            const Glyph inner = Font::Named("bold").Draw(letter, pixels, 0);
            // A plain letter at 0, 0 is the first on a new sheet, and its outline must stand right
            // beside it. An outline drawn before the sheet was emptied would have a place from the
            // old one.
            if (inner.width && !inner.x && !inner.y) {
                ASSERT_EQ((std::pair{outline.x, outline.y}), (std::pair{inner.width, 0}));
            }
            Painter::Refresh();
            Painter::Update();
        }
}

TEST_F(PictureTest, TextIsAsCrispAboveAVeilAsBelowIt) {
    auto* name = Make<Label>("name", root, {2, 2});
    name->SetText("Hendra");
    name->SetFontSize(80);
    auto* above = Make<Panel>("above", name->object, {0, -200});
    above->SetDepth(3);
    Block("green", {}, 80, above->object)->SetAlpha(0.5f);  // so that drawing it twice would show
    const auto bytes = [] { return Resources::EncodePng(*Look()); };
    const std::string before = bytes();
    // The veil covers the whole picture in black. The spotlight above it must show the name again
    // exactly as it was, while the panel at depth 3 already lies above both and must not be drawn
    // a second time.
    auto* veil = Make<Panel>("veil", root);
    veil->SetDepth(1);
    Block("red", {}, 2000, veil->object)->SetColor({0, 0, 0, 1});
    auto* light = Make<Panel>("light", root);
    light->SetDepth(2);
    light->object->Add<Spotlight>()->lit = {name->object};
    Frame();
    Frame();
    // Compared as a bool, so that a failure doesn't print the bytes of both pictures.
    EXPECT_TRUE(bytes() == before);
}

TEST_F(PictureTest, PartialUpdatesGiveTheSamePictureAsAFullOne) {
    Painter::PaintInPatches(true);
    // The fixed seed repeats the same steps on each run, so a failure can be found again by its
    // step.
    std::mt19937 dice(7);
    const auto roll = [&](int sides) { return static_cast<int>(dice() % sides); };
    std::vector<Object*> layers{root, Make<Panel>("a", root)->object, Make<Panel>("b", root)->object};
    std::vector<Ref<Widget>> widgets;
    const std::vector<const char*> colors{"red", "green", "blue", "", "none"};
    for (int step = 0; step < 400; ++step) {
        const Vec2 place{roll(1000) - 500.f, roll(600) - 300.f};
        Object* layer = layers[roll(3)];
        // The first 20 steps only add widgets. Changes begin after that.
        if (widgets.size() < 20) {
            widgets.push_back(roll(3) ? static_cast<Widget*>(Block("red", place, 100, layer))
                                      : Make<Label>("text", layer, place));
            continue;
        }
        auto& widget = widgets[roll(20)];
        // The reference becomes empty once its widget is destroyed, and a new block then takes the
        // place.
        if (!widget) widget = Block("blue", place, 60, layer);
        auto* sprite = dynamic_cast<Sprite*>(widget.get());
        switch (roll(10)) {
            case 0:
                widget->object->SetActive(!widget->object->ActiveSelf());
                break;
            case 1:
                widget->object->SetParent(layer);
                break;
            case 2:
                widget->SetDepth(roll(5));
                break;
            case 3:
                widget->SetAlpha(roll(3) / 2.f);
                break;
            case 4:
                // A layer with a panel gets a new alpha of 0, 0.5 or 1. Without a panel the widget
                // itself is destroyed.
                layer->Get<Panel>() ? layer->Get<Panel>()->SetAlpha(roll(3) / 2.f) : widget->object->Destroy();
                break;
            case 5:
                widget->object->SetLocalAngles({0, 0, roll(360) * 1.f});
                break;
            // Half of the rolls end here, with a new content and a new place at once. The names ""
            // and "none" make a sprite disappear.
            default:
                if (sprite)
                    sprite->SetSprite(colors[roll(5)]);
                else
                    static_cast<Label*>(widget.get())->SetText(std::string(roll(30), 'a' + roll(26)));
                widget->object->SetLocalPosition(place);
        }
        Frame();
        Painter::Paint();
        if (step % 20) continue;
        // This picture has grown from patches over many steps. The scene isn't touched before the
        // full repaint, so a difference means that a patch was missed.
        const auto grown = PaintedUntilNow();
        Painter::Refresh();
        ASSERT_TRUE(grown == PaintedUntilNow()) << "after step " << step;
    }
}

TEST_F(PictureTest, OnlyChangedAreasArePainted) {
    Painter::PaintInPatches(true);
    Block("blue", {})->SetSize(1280, 720);
    Sprite* moving = Block("red", {-198, -2});
    auto* window = Make<Panel>("window", root, {202, -2});
    Block("green", {}, 80, window->object);
    auto white = NewPixels(2, 2);
    SDL_FillRect(white.get(), nullptr, 0xFFFFFFFF);
    auto photo = TextureFrom(Resources::EncodePng(*white));
    auto* picture = Make<Picture>("photo", root, {2, 198});
    picture->SetTexture(photo.get());
    picture->SetSize(40, 40);

    // Left, top, width and height in pixels; one pixel is four layout units. A block of 80 units touches 21 pixels,
    // because its edges lie inside pixels.
    using Boxes = std::vector<std::array<int, 4>>;
    // The boxes are copied before Paint, which does the work they describe.
    const auto painted = [] {
        Frame();
        Boxes boxes;
        for (const SDL_Rect& box : Painter::ToPaint()) boxes.push_back({box.x, box.y, box.w, box.h});
        Painter::Paint();
        return boxes;
    };
    // The first call paints the new scene and is not checked. The next one shows that nothing is
    // left over.
    painted();
    EXPECT_EQ(painted(), Boxes{});
    moving->Redraw();
    window->SetSortingOrder(3);
    EXPECT_EQ(painted(), Boxes{}) << "nothing looks different";
    moving->object->SetLocalPosition({398, 198});
    // Both the old and the new place need paint. The new left edge is at 358 units, so at 160 +
    // 89.5 pixels, and its box begins at 249.
    EXPECT_EQ(painted(), (Boxes{{100, 80, 21, 21}, {249, 30, 21, 21}}));
    window->SetClip({}, {44, 400});
    EXPECT_EQ(painted(), (Boxes{{200, 80, 21, 21}}));
    window->object->SetActive(false);
    // Only what the clip had left visible needs paint: 180 to 224 units are the pixels 205 to 215.
    EXPECT_EQ(painted(), (Boxes{{205, 80, 11, 21}}));
    photo.reset();
    EXPECT_EQ(painted(), (Boxes{{155, 35, 11, 11}}));
    Painter::PaintAll();
    EXPECT_EQ(painted().size(), 1u);
}

TEST_F(PictureTest, TheRootFitsTheWindow) {
    struct {
        int width, height;
        bool fitted;
        int designWidth, designHeight, minimum;
        // A fitted root shows its whole design: 1024 x 768 with a design of 1600 x 900 has a scale
        // of 0.64 and shows 1600 x 1200. Otherwise the height is 900 units for the two large
        // windows and the minimum of 720 for the small one, and the width follows the shape of the
        // window: 900 * 2960 / 1440 = 1850.
        Vec2 visible;
    } cases[] = {
        {1280, 720, true, 1280, 720, 720, {1280, 720}},   {1024, 768, true, 1600, 900, 720, {1600, 1200}},
        {1920, 1080, false, 1280, 720, 720, {1600, 900}}, {2960, 1440, false, 1280, 720, 622, {1850, 900}},
        {640, 360, false, 1280, 720, 720, {1280, 720}},
    };
    auto* ui = root->Get<UIRoot>();
    auto* wide = Make<Widget>("wide", root);
    // The left and right edges stay 10 units inside the root, so the width is the visible width
    // less 20. The top edge lies on that of the root. The object is inactive, and the anchors must
    // work even so.
    wide->SetAnchors(Anchor{nullptr, 0, 10}, {}, Anchor{nullptr, 1, -10}, Anchor{nullptr, 1, 0});
    wide->object->SetActive(false);
    for (const auto& one : cases) {
        ui->fitted = one.fitted, ui->width = one.designWidth, ui->height = one.designHeight,
        ui->minimumHeight = one.minimum;
        Window::Resize(one.width, one.height);
        EXPECT_NEAR(ui->VisibleSize().x, one.visible.x, 0.01);
        EXPECT_NEAR(ui->VisibleSize().y, one.visible.y, 0.01);
        // The upper edge of the visible area is at 1 in the world, whatever the window's size.
        EXPECT_NEAR(root->LocalToWorld({0, one.visible.y / 2}).y, 1, 1e-5);
        ui->UpdateAnchors();
        EXPECT_EQ(wide->Width(), one.visible.x - 20);
        EXPECT_NEAR(wide->object->LocalPosition().y, one.visible.y / 2 - wide->Height() / 2, 0.01);
    }
}

TEST(ResourcesTest, NamesCannotLeaveTheResourceFolder) {
    EXPECT_FALSE(Resources::FindText("../CMakeLists"));
    EXPECT_FALSE(Resources::FindFile("/etc/passwd"));
    // An ordinary name is found, so the refusals above don't come from a missing folder.
    EXPECT_TRUE(Resources::FindFile("FONT/Regular.ttf"));
    EXPECT_EQ(Resources::FindTexture("Textures/../../x"), nullptr);
    // An unknown atlas still gives an object that can be asked for sprites, and it finds none.
    EXPECT_EQ(Resources::FindAtlas("../atlas/none")->Find("x"), nullptr);
}

}  // namespace
