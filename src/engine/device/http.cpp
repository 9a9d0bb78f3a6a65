/*
 * Runs web requests with libcurl on one worker thread and hands their results back to the main
 * thread. Each request has a shared State: Send queues it, the worker wraps it in a Transfer that
 * gathers the answer, and Report posts the outcome to the main thread, which fills in the State
 * that the Http object reads. Only the worker thread drives the transfers; other threads just add
 * to the locked queue and wake it. A cancelled request is done at once for its caller, and its
 * transfer is stopped afterwards.
 */
#include "engine/device/http.h"

#include <curl/curl.h>
#include <fmt/format.h>

#include <algorithm>
#include <atomic>
#include <map>
#include <mutex>
#include <thread>

#include "engine/base/main_thread.h"
#include "engine/base/text.h"
#include "engine/device/device.h"

// The worker thread reads the request and writes its progress. The answer is written on the main thread.
struct Http::State {
    enum Kind { kGet, kHead, kPost, kFile } kind = kGet;
    std::string address, body, type;
    File file;
    size_t longestBody = kLongestBody;
    // Copied when the request is made, so the worker never reads the shared userAgent while
    // someone changes it.
    std::string agent = userAgent;

    // Both threads use these two, so they are atomic. The fields from `done` on need no lock as
    // long as only the main thread touches them.
    std::atomic<float> progress = 0;
    std::atomic<bool> cancelled = false;

    bool done = false;
    std::string error, answer;
    std::map<std::string, std::string> headers;
};

namespace {

// A running request. It belongs to the worker thread.
struct Transfer {
    // Keeps the request's data alive until the transfer ends, even if all Http objects are gone.
    // curl reads a posted body straight from it.
    std::shared_ptr<Http::State> state;
    CURL* curl = curl_easy_init();
    curl_slist* headers = nullptr;
    curl_mime* form = nullptr;
    char reason[CURL_ERROR_SIZE] = "";
    bool tooLong = false;
    std::string answer;
    std::map<std::string, std::string> answerHeaders;

    explicit Transfer(std::shared_ptr<Http::State> wanted);
    // The handle goes first, because it still refers to the header list and the form. It must have
    // been removed from the multi handle before.
    ~Transfer() {
        curl_easy_cleanup(curl);
        curl_slist_free_all(headers);
        curl_mime_free(form);
    }
    void Report(CURLcode result);

    static size_t Body(char* bytes, size_t, size_t count, void* self);
    static size_t Header(char* bytes, size_t, size_t count, void* self);
    static int Progress(void* self, curl_off_t all, curl_off_t now, curl_off_t, curl_off_t);
};

// curl keeps pointers to this object and to its error buffer, so a Transfer must stay at one place
// in memory. That is why the worker holds it by unique_ptr.
Transfer::Transfer(std::shared_ptr<Http::State> wanted) : state(std::move(wanted)) {
    const auto set = [this](CURLoption option, auto value) { curl_easy_setopt(curl, option, value); };
    set(CURLOPT_PRIVATE, this);
    set(CURLOPT_URL, state->address.c_str());
    set(CURLOPT_PROTOCOLS_STR, "http,https");
    set(CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
    set(CURLOPT_FOLLOWLOCATION, 1L);
    set(CURLOPT_MAXREDIRS, 5L);
    set(CURLOPT_USERAGENT, state->agent.c_str());
    // Hosts such as localhost are reached without a proxy, because it would look for them on its own machine.
    const std::string host = Http::Host(state->address);
    if (host == "localhost" || host.ends_with(".localhost") || host.starts_with("127.")) set(CURLOPT_PROXY, "");
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_QUICK_EXIT, 1L);
    set(CURLOPT_CONNECTTIMEOUT, 30L);
    set(CURLOPT_LOW_SPEED_LIMIT, 1L);
    set(CURLOPT_LOW_SPEED_TIME, 60L);
    set(CURLOPT_ERRORBUFFER, reason);
    set(CURLOPT_WRITEFUNCTION, &Body);
    set(CURLOPT_WRITEDATA, this);
    set(CURLOPT_HEADERFUNCTION, &Header);
    set(CURLOPT_HEADERDATA, this);
    set(CURLOPT_XFERINFOFUNCTION, &Progress);
    set(CURLOPT_XFERINFODATA, this);
    set(CURLOPT_NOPROGRESS, 0L);
    // Removes the header that asks whether the server wants the body, because some servers never answer it.
    headers = curl_slist_append(headers, "Expect:");
    // A kind may add to the header list here, so curl gets the list only after the switch.
    switch (state->kind) {
        case Http::State::kGet:
            break;
        case Http::State::kHead:
            set(CURLOPT_NOBODY, 1L);
            break;
        // The size is given explicitly, so the body may contain zero bytes. curl doesn't copy the
        // body; it has to stay unchanged in the State while the transfer runs.
        case Http::State::kPost:
            headers = curl_slist_append(headers, ("Content-Type: " + state->type).c_str());
            set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(state->body.size()));
            set(CURLOPT_POSTFIELDS, state->body.c_str());
            break;
        case Http::State::kFile: {
            form = curl_mime_init(curl);
            curl_mimepart* part = curl_mime_addpart(form);
            curl_mime_name(part, state->file.field.c_str());
            curl_mime_filename(part, state->file.name.c_str());
            curl_mime_type(part, state->file.type.c_str());
            curl_mime_data(part, state->file.bytes.data(), state->file.bytes.size());
            set(CURLOPT_MIMEPOST, form);
        }
    }
    set(CURLOPT_HTTPHEADER, headers);
}

// Returning less than `count` makes curl end the transfer. With a limit of 10 bytes and 8
// received, 2 more are accepted, but 3 more set `tooLong`, which Report turns into a readable
// error.
size_t Transfer::Body(char* bytes, size_t, size_t count, void* self) {
    auto& transfer = *static_cast<Transfer*>(self);
    transfer.tooLong = transfer.answer.size() + count > transfer.state->longestBody;
    if (transfer.tooLong) return 0;
    transfer.answer.append(bytes, count);
    return count;
}

size_t Transfer::Header(char* bytes, size_t, size_t count, void* self) {
    auto& headers = static_cast<Transfer*>(self)->answerHeaders;
    const std::string_view line(bytes, count);
    const size_t colon = line.find(':');
    // Each answer begins with its status line. After a redirect only the last answer's headers are kept.
    if (line.starts_with("HTTP/")) headers.clear();
    if (colon == line.npos) return count;
    // For "Age:\r\n" the colon is at 3, `from` is 4 and `to` is 3, so the value is empty. If a
    // header comes twice, the later value replaces the earlier one.
    const size_t from = line.find_first_not_of(" \t", colon + 1), to = line.find_last_not_of(" \t\r\n");
    headers[Lower(line.substr(0, colon))] = from > to || from == line.npos ? "" : line.substr(from, to - from + 1);
    return count;
}

// The total is 0 as long as the length is unknown, and then the progress stays as it was. A result
// other than 0 makes curl abort the transfer, which is how Cancel reaches a running request.
int Transfer::Progress(void* self, curl_off_t all, curl_off_t now, curl_off_t, curl_off_t) {
    auto& state = *static_cast<Transfer*>(self)->state;
    if (all > 0) state.progress = static_cast<float>(now) / static_cast<float>(all);
    return state.cancelled;
}

void Transfer::Report(CURLcode result) {
    long status = 0;
    curl_easy_getinfo(curl, CURLINFO_RESPONSE_CODE, &status);
    std::string error;
    // This comes first, because curl itself would only report that writing failed.
    if (tooLong)
        error = "the answer is too long";
    else if (result != CURLE_OK)
        error = *reason ? reason : curl_easy_strerror(result);
    else if (status >= 400)
        error = "HTTP " + std::to_string(status);
    MainThread::Post([state = state, error, answer = std::move(answer), headers = std::move(answerHeaders)]() mutable {
        // Cancel may have ended the request in the meantime, and its error must stay. Because this
        // check and Cancel both run on the main thread, they can't overlap.
        if (state->done) return;
        state->error = std::move(error);
        state->answer = std::move(answer);
        state->headers = std::move(headers);
        state->progress = 1;
        state->done = true;
    });
}

// The thread on which requests run.
class Worker {
public:
    static Worker& Get() {
        static Worker worker;
        return worker;
    }
    void Add(std::shared_ptr<Http::State> state) {
        {
            const std::lock_guard hold(lock_);
            wanted_.push_back(std::move(state));
        }
        Wake();
    }
    // curl_multi_wakeup may be called from any thread, unlike the other functions for a multi
    // handle.
    void Wake() { curl_multi_wakeup(multi_); }

private:
    Worker() : multi_(Open()), thread_([this] { Run(); }) {}
    // The flag is set before waking, so that the loop sees it. The thread must have ended before
    // the multi handle that it uses is freed. Requests still running get no report.
    ~Worker() {
        ends_ = true;
        Wake();
        thread_.join();
        curl_multi_cleanup(multi_);
    }
    static CURLM* Open() {
        curl_global_init(CURL_GLOBAL_DEFAULT);
        return curl_multi_init();
    }
    void Run();
    void Begin();
    void Finish();

    CURLM* const multi_;
    std::mutex lock_;
    std::vector<std::shared_ptr<Http::State>> wanted_;
    std::map<CURL*, std::unique_ptr<Transfer>> running_;
    std::atomic<bool> ends_ = false;
    // Declared last, so that all the members that Run uses exist before the thread starts.
    std::thread thread_;
};

void Worker::Run() {
    while (!ends_) {
        Begin();
        int left = 0;
        curl_multi_perform(multi_, &left);
        Finish();
        // Sleeps until a connection has news, Wake is called or a second has passed. A Wake that
        // comes before the poll isn't lost, as it makes the next poll return at once.
        curl_multi_poll(multi_, nullptr, 0, 1000, nullptr);
    }
    for (const auto& [curl, transfer] : running_) curl_multi_remove_handle(multi_, curl);
    running_.clear();
}

void Worker::Begin() {
    std::vector<std::shared_ptr<Http::State>> wanted;
    {
        // Takes the whole queue in one swap, so that Add never waits while transfers are set up.
        const std::lock_guard hold(lock_);
        wanted.swap(wanted_);
    }
    for (auto& state : wanted) {
        auto transfer = std::make_unique<Transfer>(std::move(state));
        curl_multi_add_handle(multi_, transfer->curl);
        running_[transfer->curl] = std::move(transfer);
    }
}

void Worker::Finish() {
    int left = 0;
    while (const CURLMsg* message = curl_multi_info_read(multi_, &left)) {
        if (message->msg != CURLMSG_DONE) continue;
        const auto transfer = running_.find(message->easy_handle);
        // The result is read before the handle is removed, because removing it invalidates the
        // message. Erasing comes last, since it destroys the Transfer and with it the handle.
        transfer->second->Report(message->data.result);
        curl_multi_remove_handle(multi_, transfer->first);
        running_.erase(transfer);
    }
}

}  // namespace

Http Http::Send(std::shared_ptr<State> state) {
    Http request;
    request.state_ = state;
    // Any other address never reaches curl. Its error is posted to the main thread, just as an
    // answer would be.
    if (Device::IsWebAddress(state->address))
        Worker::Get().Add(std::move(state));
    else
        MainThread::Post([state = std::move(state)] {
            state->error = "no web address";
            state->done = true;
        });
    return request;
}

Http Http::Get(const std::string& address, size_t longestBody) {
    auto state = std::make_shared<State>();
    state->address = address;
    state->longestBody = longestBody;
    return Send(std::move(state));
}

Http Http::Head(const std::string& address) {
    auto state = std::make_shared<State>();
    state->kind = State::kHead;
    state->address = address;
    return Send(std::move(state));
}

Http Http::Post(const std::string& address, const Fields& form) {
    std::string body;
    for (const auto& [name, value] : form)
        body += (body.empty() ? "" : "&") + EscapeForm(name) + "=" + EscapeForm(value);
    return PostBytes(address, std::move(body), "application/x-www-form-urlencoded");
}

Http Http::PostBytes(const std::string& address, std::string body, std::string type) {
    auto state = std::make_shared<State>();
    state->kind = State::kPost;
    state->address = address;
    state->body = std::move(body);
    state->type = std::move(type);
    return Send(std::move(state));
}

Http Http::PostFile(const std::string& address, File file) {
    auto state = std::make_shared<State>();
    state->kind = State::kFile;
    state->address = address;
    state->file = std::move(file);
    return Send(std::move(state));
}

// Works byte by byte, so a letter of two bytes in UTF-8 becomes two escapes, such as %C3%A9.
std::string Http::Escape(std::string_view text) {
    std::string escaped;
    for (const unsigned char c : text)
        if (c < 128 && (std::isalnum(c) || std::string_view("-._~").find(c) != std::string_view::npos))
            escaped += static_cast<char>(c);
        else
            escaped += fmt::format("%{:02X}", c);
    return escaped;
}

std::string Http::EscapeForm(std::string_view text) {
    std::string escaped;
    // Escapes the pieces between spaces and joins them with a plus; a real plus becomes %2B. For
    // "a " the second round starts at 2, the text's size, and adds the plus for the last space,
    // hence the <=.
    for (size_t from = 0, space; from <= text.size(); from = space + 1) {
        space = std::min(text.find(' ', from), text.size());
        escaped += (from ? "+" : "") + Escape(text.substr(from, space - from));
    }
    return escaped;
}

std::string Http::Host(const std::string& address) {
    const std::unique_ptr<CURLU, decltype(&curl_url_cleanup)> url(curl_url(), curl_url_cleanup);
    char* host = nullptr;
    if (curl_url_set(url.get(), CURLUPART_URL, address.c_str(), 0) || curl_url_get(url.get(), CURLUPART_HOST, &host, 0))
        return "";
    std::string found = host;
    curl_free(host);
    std::transform(found.begin(), found.end(), found.begin(), [](unsigned char c) { return std::tolower(c); });
    return found;
}

std::string Http::Shown(std::string_view address) {
    return std::string(address.substr(0, address.find_first_of("?#")));
}

// An Http without a state counts as done and failed, so nobody waits for it forever.
bool Http::Done() const { return !state_ || state_->done; }
float Http::Progress() const { return state_ ? state_->progress.load() : 0; }
bool Http::Failed() const { return !Error().empty(); }

std::string Http::Error() const { return state_ ? state_->error : "no request was made"; }

const std::string& Http::Body() const {
    static const std::string none;
    return state_ ? state_->answer : none;
}

std::string Http::Header(std::string_view name) const {
    if (!Done() || !state_) return "";
    const auto found = state_->headers.find(Lower(name));
    return found == state_->headers.end() ? "" : found->second;
}

void Http::Cancel() {
    if (Done()) return;
    state_->error = "cancelled";
    state_->done = true;
    // The worker's Progress sees this flag and stops the transfer. Waking the worker spares it the
    // rest of its sleep.
    state_->cancelled = true;
    Worker::Get().Wake();
}

Routine Http::Finished() const {
    // Captures the state and not `this`, so the Http object may be gone while a routine waits.
    return Until([state = state_] { return !state || state->done; });
}

std::string WithQuery(std::string address, const Http::Fields& values) {
    // With a=1 and b=2, "/p" becomes "/p?a=1&b=2", and "/p?x=0" becomes "/p?x=0&a=1&b=2".
    bool first = address.find('?') == address.npos;
    for (const auto& [name, value] : values) {
        address += (first ? "?" : "&") + name + "=" + Http::Escape(value);
        first = false;
    }
    return address;
}
