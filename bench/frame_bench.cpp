/*
 * Measures how many frames a second can be turned into parsed messages, beside the rate of
 * deciphering alone. SampleFrame builds one encrypted frame, and ReceivedFrames gives it in
 * batches to Receiver and BareCipher in turn. Both must use the same key, or BareCipher's padding
 * check will almost surely abort the program.
 */
#include <benchmark/benchmark.h>
#include <openssl/evp.h>

#include <chrono>

#include "net/link/crypt_aes.h"
#include "net/link/frame.h"
#include "protocol/wire/wire.h"

namespace {

struct Message {
    List<Str> lTEXTS;
    WIRE(lTEXTS)
};

// Returns a frame with a body of about this size.
Bytes SampleFrame(int bodySize) {
    CryptAES::initialize(std::string(32, '\x55'), std::string(16, '\xAA'));
    // A size of 64 gives one text of 58 characters, 32,768 gives 16 texts of 2,045. Sizes below 6
    // would make the length negative.
    const int texts = std::max(1, bodySize / 2048);
    ByteBuffer body;
    Message{{static_cast<size_t>(texts), std::string((bodySize - 4) / texts - 2, 'x')}}.get(body);
    return WriteFrame(12, body.array());
}

// Turns the bytes that a socket delivers into a parsed message.
class Receiver {
public:
    void operator()(const Bytes& frame) {
        reader_.receive(frame, packets_);
        benchmark::DoNotOptimize(Parse<Message>(packets_.front().body));
        // The packet goes back to the pool before the vector is cleared, so the next frame can
        // reuse it.
        pool_.ReleaseObj(std::move(packets_.front()));
        packets_.clear();
    }

private:
    // Must stay above reader_, which is built from it.
    PacketPool pool_{NETWORK_DEFINE::MAX_QUEUE};
    FrameReader reader_{pool_};
    std::vector<Packet> packets_;
};

// Only deciphers the same frames with OpenSSL, for comparison.
class BareCipher {
public:
    BareCipher() { EVP_DecryptInit_ex(context_, EVP_aes_256_cbc(), nullptr, Bytes(32, 0x55).data(), iv_.data()); }
    ~BareCipher() { EVP_CIPHER_CTX_free(context_); }
    void operator()(const Bytes& frame) {
        int body = 0, end = 0;
        out_.resize(frame.size() + 16);
        // Only the IV is set again; the key from the constructor stays in place.
        EVP_DecryptInit_ex(context_, nullptr, nullptr, nullptr, iv_.data());
        // Skips the 8 bytes of header, which aren't enciphered. The output has 16 bytes to spare,
        // as OpenSSL may write up to a block more than it is given.
        EVP_DecryptUpdate(context_, out_.data(), &body, frame.data() + 8, static_cast<int>(frame.size()) - 8);
        if (!EVP_DecryptFinal_ex(context_, out_.data() + body, &end)) std::abort();
    }

private:
    EVP_CIPHER_CTX* context_ = EVP_CIPHER_CTX_new();
    const Bytes iv_ = Bytes(16, 0xAA);
    Bytes out_;
};

constexpr int kBatch = 100;

template <class Work>
double Seconds(Work& work, const Bytes& frame) {
    const auto start = std::chrono::steady_clock::now();
    for (int i = 0; i < kBatch; ++i) work(frame);
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}

void ReceivedFrames(benchmark::State& state) {
    const Bytes frame = SampleFrame(static_cast<int>(state.range(0)));
    Receiver receive;
    BareCipher decipher;
    double ours = 0, bare = 0;
    for (auto _ : state) {
        const double seconds = Seconds(receive, frame);
        state.SetIterationTime(seconds);
        ours += seconds;
        // Runs in the same loop so that both meet similar conditions, but stays out of the
        // reported time.
        bare += Seconds(decipher, frame);
    }
    const double frames = static_cast<double>(state.iterations()) * kBatch;
    state.counters["frames/s"] = frames / ours;
    state.counters["bare_cipher/s"] = frames / bare;
    // If deciphering takes 0.6 s of our 0.8 s, the share is 0.75.
    state.counters["share"] = bare / ours;
    if (state.range(0) >= 1024) state.counters["limit"] = 0.7;
}
BENCHMARK(ReceivedFrames)->Arg(64)->Arg(1024)->Arg(32 << 10)->UseManualTime();

}  // namespace
