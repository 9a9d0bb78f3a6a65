// Each benchmark prints its figure beside the limit.
#include <SDL.h>
#include <benchmark/benchmark.h>
#include <spawn.h>
#include <sys/wait.h>

#include "bench/measure.h"
#include "engine/device/window.h"
#include "engine/widgets/label.h"
#include "engine/widgets/sprite.h"

namespace {

template <class T>
T* Make(Object* parent, Vec2 at, int depth) {
    // The widget is returned rather than its object, which callers reach through the widget's
    // object member.
    auto* made = Object::Make("", parent, at)->Add<T>();
    made->SetDepth(depth);
    return made;
}

// 1,500 widgets in 50 groups, each like a seat or a row.
struct Table {
    std::vector<Object*> moving;   // 300 pictures
    std::vector<Label*> changing;  // 30 labels

    // The 1,500 come from 50 groups of 28 pictures and 2 labels.
    Table() {
        OpenWindow();
        Object* root = Object::Make("UI Root");
        root->Add<UIRoot>();
        for (int group = 0; group < 50; ++group) {
            // Integer division puts ten groups in a row: group 0 lies at (-560, -280), group 49 at
            // (520, 280).
            Object* seat = Object::Make("seat", root, {group % 10 * 120 - 560.f, group / 10 * 140 - 280.f});
            seat->Add<Panel>()->SetDepth(group);
            for (int i = 0; i < 28; ++i) {
                auto* picture = Make<Sprite>(seat, {i * 3.f, i * 2.f}, i);
                // Each group draws from two atlases: 0 to 9 from "Common", 10 to 27 from "Cards"
                // under their own number as the name.
                picture->SetAtlas(i < 10 ? "Common" : "Cards");
                picture->SetSprite(i == 0 ? "PLATE_ROW" : i < 10 ? "ICON_SHOP" : std::to_string(i));
                picture->SetSize(60, 80);
                // Pictures 22 to 27 move, six in each of 50 groups, which makes 300.
                if (i >= 22) moving.push_back(picture->object);
            }
            for (int i = 0; i < 2; ++i) {
                auto* text = Make<Label>(seat, {0, i * 30.f}, 30);
                text->SetText("1,234,567 G");
                // Two labels a group fill this list within the first 15 groups; later labels keep
                // their text.
                if (changing.size() < 30) changing.push_back(text);
            }
        }
        // The first frame belongs to the setup, so BusyTable and StillScreen don't count it. For a
        // process started with "first-frame" it is the frame that is timed.
        Window::Frame(1.0 / 60);
    }
    ~Table() {
        World::Clear();
        Window::Close();
    }

    // Each picture circles with a radius of 30, shifted by its index so that no two move in step.
    // Label 2 in frame 7 reads "1002,007", and the last three digits differ from one frame to the
    // next, so no text is set twice in a row.
    void Change(int frame) const {
        for (size_t i = 0; i < moving.size(); ++i)
            moving[i]->SetLocalPosition({std::sin(frame * 0.1f + i) * 30, std::cos(frame * 0.1f + i) * 30});
        for (size_t i = 0; i < changing.size(); ++i)
            changing[i]->SetText(fmt::format("[FFC937]{},{:03}[-] G", 1000 + i, frame % 1000));
    }
};

// Draws the table's triangles with SDL's renderer alone, from plain arrays, for comparison.
class BareLoop {
public:
    // The batches come from the global DrawOrder, not from the parameter, which only makes the
    // caller have a table at hand. Vertices are copied, so Run can work after that table is gone.
    explicit BareLoop(const Table&) {
        for (const auto& layer : DrawOrder::Layers())
            for (const Batch& batch : layer->canvas->batches) {
                // A batch counts in quads of four vertices: one that starts at quad 10 starts at
                // vertex 40.
                const auto from = layer->canvas->vertices.begin() + batch.first * 4;
                auto& call =
                    calls_.emplace_back(Call{{from, from + batch.quads * 4}, {}, batch.texture.get(), nullptr});
                // Two triangles a quad, counted from the start of this call's own corners: quad 2
                // gives 8, 9, 10, 8, 10, 11.
                for (int quad = 0; quad < batch.quads; ++quad)
                    for (int corner : {0, 1, 2, 0, 2, 3}) call.indices.push_back(quad * 4 + corner);
            }
    }
    // Returns the seconds of work in a frame before the driver gets it.
    double Run(int frames) {
        SDL_Window* window = SDL_CreateWindow("", 0, 0, 1280, 720, SDL_WINDOW_OPENGL);
        SDL_Renderer* renderer = SDL_CreateRenderer(window, -1, SDL_RENDERER_ACCELERATED);
        std::map<const void*, SDL_Texture*> textures;
        for (Call& call : calls_) {
            // Calls with the same picture share one texture, so the bare loop changes textures
            // where the table does. The picture is only a key here and is never dereferenced. A
            // new key starts as null, and the reference stores the created texture in the map.
            SDL_Texture*& texture = textures[call.picture];
            if (!texture)
                texture = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, 64, 64);
            call.texture = texture;
        }
        // A viewport of one pixel leaves next to nothing to paint, as PaintNothing does for the
        // table.
        const SDL_Rect pixel{0, 0, 1, 1};
        SDL_RenderSetViewport(renderer, &pixel);
        std::vector<double> figures;
        for (int i = 0; i < frames; ++i) {
            const double start = Worked();
            SDL_RenderClear(renderer);
            for (const Call& call : calls_)
                SDL_RenderGeometry(renderer, call.texture, call.corners.data(), static_cast<int>(call.corners.size()),
                                   call.indices.data(), static_cast<int>(call.indices.size()));
            // The figure is taken before the present, so handing over the picture isn't counted,
            // just as WorkedFrame stops before Painter::Paint.
            figures.push_back(Worked() - start);
            SDL_RenderPresent(renderer);
        }
        // Destroying the renderer also frees its textures, so the map needs no cleanup.
        SDL_DestroyRenderer(renderer);
        SDL_DestroyWindow(window);
        return Quiet(figures);
    }

private:
    struct Call {
        std::vector<SDL_Vertex> corners;
        std::vector<int> indices;
        const void* picture;
        SDL_Texture* texture;
    };
    std::vector<Call> calls_;
};

void BusyTable(benchmark::State& state) {
    // Optional, so that the table and its window can be closed before the bare loop opens a window
    // of its own.
    std::optional<Table> table(std::in_place);
    // GL calls need a current context, so this has to follow the table, whose constructor opens
    // the window.
    PaintNothing();
    std::vector<double> figures;
    for (auto _ : state) {
        // The count of figures so far serves as the frame number, starting at 0.
        figures.push_back(WorkedFrame([&] { table->Change(static_cast<int>(figures.size())); }));
        state.SetIterationTime(figures.back());
    }
    // The order matters: copy the batches while the table still exists, then close it, then run
    // the bare loop.
    BareLoop bare(*table);
    table.reset();
    const double ours = Quiet(figures);
    // Two limits share the label: 1.2 ms against a bare 1 ms passes both, at 1.2 of 2 ms and 1.2
    // of 1.5 times. A missed limit only marks the label and doesn't fail the run.
    state.SetLabel(Compare(ours * 1e3, 2, "ms; ") + Compare(ours / bare.Run(300), 1.5, "times a bare SDL loop"));
}
BENCHMARK(BusyTable)->UseManualTime()->Iterations(300)->Unit(benchmark::kMicrosecond);

void StillScreen(benchmark::State& state) {
    const Table table;
    std::vector<double> figures;
    for (auto _ : state) {
        const double start = Worked();
        // Nothing changes between these frames. A hundred are timed together because one is short
        // beside the reading of the clock; the label gives the time of one, while the library's
        // own column covers all hundred.
        for (int i = 0; i < 100; ++i) Window::Frame(1.0 / 60);
        figures.push_back((Worked() - start) / 100);
    }
    state.SetLabel(Compare(Quiet(figures) * 1e6, 20, "µs a frame"));
}
BENCHMARK(StillScreen)->Iterations(300)->Unit(benchmark::kMicrosecond);

struct Host : Component {
    Routine Go() {
        // Never finishes, so each routine is resumed in every frame until the world is cleared.
        for (;;) co_await NextFrame();
    }
};

// Needs no window: only the world's step is timed, without layout or painting by the Painter.
void TenThousandRoutines(benchmark::State& state) {
    auto* host = Object::Make("host")->Add<Host>();
    for (int i = 0; i < 10'000; ++i) host->Start(host->Go());
    std::vector<double> figures;
    for (auto _ : state) {
        const double start = Worked();
        World::Frame(1.0 / 60);
        World::EndFrame();
        figures.push_back(Worked() - start);
    }
    state.SetLabel(Compare(Quiet(figures) * 1e3, 1, "ms"));
    World::Clear();
}
BENCHMARK(TenThousandRoutines)->Iterations(300)->Unit(benchmark::kMicrosecond);

// Starts a new process each time, so that nothing is loaded yet.
void StartToFirstFrame(benchmark::State& state) {
    std::vector<double> figures;
    for (auto _ : state) {
        const auto start = std::chrono::steady_clock::now();
        // The path leads to the running program itself, and main recognises the single extra word.
        // Strings are used because the argument array needs writable characters.
        std::string program = "/proc/self/exe", task = "first-frame";
        char* words[] = {program.data(), task.data(), nullptr};
        pid_t child = 0;
        int status = -1;
        // A status other than 0 covers both a failing exit code and death by a signal.
        if (posix_spawn(&child, program.c_str(), nullptr, nullptr, words, environ) != 0 ||
            waitpid(child, &status, 0) < 0 || status)
            return state.SkipWithError("the first frame was not drawn");
        // Wall time, because the work happens in another process, which Worked would not count.
        // With nine runs, Quiet picks index 0 (9 * 0.1, cut to a whole number), the fastest.
        figures.push_back(std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
    }
    state.SetLabel(Compare(Quiet(figures), 0.5, "s"));
}
BENCHMARK(StartToFirstFrame)->Iterations(9)->Unit(benchmark::kMillisecond);

}  // namespace

// With "first-frame" as its only argument the program is the child of StartToFirstFrame. It leaves
// through _Exit, so no destructor runs and closing the window adds nothing to the measured time.
int main(int count, char** words) {
    if (count == 2 && std::string_view(words[1]) == "first-frame") {
        const Table table;
        std::_Exit(0);
    }
    benchmark::Initialize(&count, words);
    benchmark::RunSpecifiedBenchmarks();
}
