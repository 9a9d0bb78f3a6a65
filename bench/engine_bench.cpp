#include <SDL.h>
#include <benchmark/benchmark.h>

#include "engine/painter.h"
#include "engine/window.h"
#include "engine/world.h"

namespace {

// Seconds that this thread has worked: others on the machine don't count.
double Worked() {
    timespec now{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
    return static_cast<double>(now.tv_sec) + static_cast<double>(now.tv_nsec) * 1e-9;
}

double Median(std::vector<double>& figures) {
    const auto middle = figures.begin() + static_cast<long>(figures.size() / 2);
    std::nth_element(figures.begin(), middle, figures.end());
    return *middle;
}

// Prints a limit beside the figure that it holds for.
std::string Compare(const char* unit, double figure, double limit) {
    return fmt::format("{:.4g} (at most {}) {}{}", figure, limit, unit, figure > limit ? " MISSED" : "");
}

template <class T>
T* Make(Object* parent, Vec2 at, int depth) {
    auto* made = Object::Make("", parent, at)->Add<T>();
    made->SetDepth(depth);
    return made;
}

// Lets the driver draw to the end, so that its threads don't disturb what is measured next.
void Finish() {
    uint32_t pixel;
    const SDL_Rect one{0, 0, 1, 1};
    SDL_RenderReadPixels(Painter::Renderer(), &one, SDL_PIXELFORMAT_ARGB8888, &pixel, 4);
    SDL_RenderPresent(Painter::Renderer());
}

// 1,500 widgets: 50 groups of pictures with texts on top, as seats and rows have them.
struct Table {
    std::vector<Object*> moving;
    std::vector<Label*> changing;

    Table() {
        Window::Open({.offscreen = true});
        Object* root = Object::Make("UI Root");
        root->Add<UIRoot>();
        for (int group = 0; group < 50; ++group) {
            Object* seat = Object::Make("seat", root, {group % 10 * 120 - 560.f, group / 10 * 140 - 280.f});
            seat->Add<Panel>()->SetDepth(group);
            for (int i = 0; i < 28; ++i) {
                auto* card = Make<Sprite>(seat, {i * 3.f, i * 2.f}, i);
                card->SetAtlas(i < 10 ? "Common" : "Cards");
                card->SetSprite(i == 0 ? "PLATE_ROW" : i < 10 ? "ICON_SHOP" : std::to_string(i));
                card->SetSize(60, 80);
                if (i >= 22) moving.push_back(card->object);
            }
            for (int i = 0; i < 2; ++i) {
                auto* text = Make<Label>(seat, {0, i * 30.f}, 30);
                text->SetText("1,234,567 G");
                if (changing.size() < 30) changing.push_back(text);
            }
        }
        Frame();
        // A graphics card paints beside us; painting in software would empty our caches. So only one pixel is seen.
        const SDL_Rect pixel{0, 0, 1, 1};
        SDL_RenderSetViewport(Painter::Renderer(), &pixel);
    }
    ~Table() { World::Clear(); }

    void Change(int frame) {
        for (size_t i = 0; i < moving.size(); ++i)
            moving[i]->SetLocalPosition({std::sin(frame * 0.1f + i) * 30, std::cos(frame * 0.1f + i) * 30});
        for (size_t i = 0; i < changing.size(); ++i)
            changing[i]->SetText(fmt::format("[FFC937]{},{:03}[-] G", 1000 + i, frame % 1000));
    }
    // Everything of a frame but the driver's part; that follows outside of the time measured.
    static double Frame() {
        const double start = Worked();
        World::Frame(1.0 / 60);
        if (Painter::Update()) Painter::Paint();
        World::EndFrame();
        return Worked() - start;
    }
};

// The same triangles, ready in plain arrays, handed to SDL.
struct BareLoop {
    struct Call {
        SDL_Texture* texture;
        std::vector<SDL_Vertex> vertices;
        std::vector<int> indices;
    };
    std::vector<Call> calls;

    BareLoop() {
        for (const auto& layer : DrawOrder::Layers())
            for (const Batch& batch : layer->canvas->batches) {
                const auto from = layer->canvas->vertices.begin() + batch.first * 4;
                Call& call = calls.emplace_back(Call{batch.texture->Handle(), {from, from + batch.quads * 4}, {}});
                for (int quad = 0; quad < batch.quads; ++quad)
                    for (int corner : {0, 1, 2, 0, 2, 3}) call.indices.push_back(quad * 4 + corner);
            }
    }
    double Frame() const {
        const double start = Worked();
        SDL_RenderClear(Painter::Renderer());
        for (const Call& call : calls)
            SDL_RenderGeometry(Painter::Renderer(), call.texture, call.vertices.data(), static_cast<int>(call.vertices.size()),
                               call.indices.data(), static_cast<int>(call.indices.size()));
        return Worked() - start;
    }
};

void BusyTable(benchmark::State& state) {
    Table table;
    const BareLoop bare;
    std::vector<double> ours, theirs;
    int frame = 0;
    for (auto _ : state) {
        const double start = Worked();
        table.Change(++frame);
        ours.push_back(Worked() - start + Table::Frame());
        Finish();
        theirs.push_back(bare.Frame());
        Finish();
        state.SetIterationTime(ours.back());
    }
    const double table_ = Median(ours), loop = Median(theirs);
    state.SetLabel(Compare("µs, everything but the driver", table_ * 1e6, 2000) + "; " + Compare("times a bare SDL loop", table_ / loop, 1.5));
}
BENCHMARK(BusyTable)->UseManualTime()->Iterations(300)->Unit(benchmark::kMicrosecond);

}  // namespace
