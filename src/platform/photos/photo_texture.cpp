#include "platform/photos/photo_texture.h"

#include <future>
#include <mutex>
#include <thread>

#include "engine/device/http.h"
#include "engine/draw/pixels.h"

namespace {

constexpr size_t kLongestBody = 8 << 20;
constexpr int kLongestSide = 4096;
constexpr int kLarge = 1024;  // a picture with a side longer than this can take many megabytes

// Decodes a photo; large ones wait for each other. Returns an empty picture if that fails or nobody needs the photo any
// more.
ScreenPicture Read(const std::string& bytes, const std::weak_ptr<void>& request) {
    const auto size = SizeOfPicture(bytes);
    const int longer = size ? std::max(size->width, size->height) : 0;
    if (!size || longer > kLongestSide) return {};
    static std::mutex oneLarge;
    std::unique_lock turn(oneLarge, std::defer_lock);
    if (longer > kLarge) turn.lock();
    if (request.expired()) return {};
    try {
        return ReadForScreen(bytes);
    } catch (const std::exception&) {
        return {};  // for example, there was not enough memory for the picture
    }
}

}  // namespace

struct PhotoRequest::State : std::enable_shared_from_this<PhotoRequest::State> {
    explicit State(Http asked) : download(std::move(asked)) {}

    Http download;
    std::future<ScreenPicture> reading;
    ScreenPicture picture;
    bool done = false;

    void Advance();
    void BeginReading();
};

void PhotoRequest::State::Advance() {
    if (done || !download.Done()) return;
    if (!reading.valid()) BeginReading();
    if (reading.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return;
    picture = reading.get();
    done = true;
}

// Decoding can't be stopped, so it runs on its own thread and doesn't delay the end of the app.
void PhotoRequest::State::BeginReading() {
    std::promise<ScreenPicture> read;
    reading = read.get_future();
    if (download.Failed()) return read.set_value({});
    std::thread([came = std::exchange(download, {}), read = std::move(read),
                 request = std::weak_ptr<void>(weak_from_this())]() mutable {
        read.set_value(Read(came.Body(), request));
    }).detach();
}

PhotoRequest::PhotoRequest(const std::string& address)
    : state_(std::make_shared<State>(Http::Get(address, kLongestBody))) {}

bool PhotoRequest::Done() const {
    state_->Advance();
    return state_->done;
}

void PhotoRequest::Cancel() {
    state_->download.Cancel();
    state_->done = true;
}

Routine PhotoRequest::Finished() const {
    return Until([request = *this] { return request.Done(); });
}

const ScreenPicture& PhotoRequest::Picture() const { return state_->picture; }

PhotoTexture::PhotoTexture(const PhotoRequest& request)
    : downloaded_(Resources::TextureOf(request.Picture())), texture_(downloaded_.get()) {}
