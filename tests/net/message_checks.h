#pragma once
#include <gtest/gtest.h>

#include <initializer_list>
#include <random>
#include <set>
#include <sstream>
#include <utility>

#include "protocol/wire/wire.h"

// Checks how messages are written and read.
namespace checks {

// Converts to any field's type, but not to a base class, so that inherited fields are counted one by one.
template <class Record>
struct Anything {
    template <class Field, class = std::enable_if_t<!std::is_base_of_v<Field, Record>>>
    operator Field() const;
};
template <class Record, size_t... i>
constexpr bool HasFields(std::index_sequence<i...>) {
    return requires { Record{(static_cast<void>(i), Anything<Record>())...}; };
}

// Writes a message's body, with varied values and two items in each list. Lists inside four others stay empty, because
// a record may hold a list of its own kind.
struct Sample {
    ByteBuffer body;
    int next = 1, depth = 0;

    void Add(const Byte&) { body.put(next++ % 256); }
    void Add(const Short&) { body.putShort(-next++); }
    void Add(const Long&) { body.putInt(next++ * -1'000'003); }
    void Add(const Str&) { PKMAKER::make_String(body, "t" + std::to_string(next++)); }
    template <class Item, class Count>
    void Add(const List<Item, Count>&) {
        const int items = depth < 4 ? 2 : 0;
        std::is_same_v<Count, Short> ? body.putShort(items) : body.putInt(items);
        ++depth;
        for (int i = 0; i < items; ++i) Add(Item());
        --depth;
    }
    template <class Record>
    void Add(const Record& record) {
        record.EachField([&](const auto&... field) {
            static_assert(!HasFields<Record>(std::make_index_sequence<sizeof...(field) + 1>()),
                          "WIRE leaves a field out");
            (Add(field), ...);
        });
    }
};

// Returns the bytes of a message or of any part of it.
Bytes Body(const auto& fields) {
    ByteBuffer body;
    wire::WriteField(body, fields);
    return body.array();
}

struct Kind {
    int id;
    Bytes (*sample)();
    Bytes (*rewrite)(ByteBuffer& body);
};

template <class Messages>
std::vector<Kind> Kinds() {
    std::vector<Kind> kinds;
    Messages::Each([&]<class Message>() {
        const auto sample = [] {
            Sample sample;
            sample.Add(Message());
            return sample.body.array();
        };
        const auto rewrite = [](ByteBuffer& body) { return Body(Parse<Message>(body)); };
        kinds.push_back({static_cast<int>(Message::id), sample, rewrite});
    });
    return kinds;
}

template <class Messages>
void WhatIsWrittenReadsBackTheSame() {
    for (const Kind& kind : Kinds<Messages>()) {
        const Bytes sample = kind.sample();
        ByteBuffer body;
        body.put(sample);
        EXPECT_EQ(kind.rewrite(body), sample) << kind.id;
        EXPECT_EQ(body.GetDataSize(), 0) << kind.id;
    }
}

// A body that is cut off anywhere, or that has random bytes, must give a message or the error for a malformed one.
template <class Messages>
void DamagedBodiesDoNoHarm() {
    std::mt19937 random(20);
    ByteBuffer body;
    for (const Kind& kind : Kinds<Messages>()) {
        const auto take = [&](std::span<const uint8_t> bytes) {
            body.clear();
            body.put(bytes);
            try {
                kind.rewrite(body);
            } catch (const std::runtime_error&) {
            }
        };
        const Bytes sample = kind.sample();
        for (size_t end = 0; end < sample.size(); ++end) take(std::span(sample).first(end));
        for (int round = 0; round < 20; ++round) {
            Bytes noise(200);
            for (uint8_t& byte : noise) byte = random() % 4 ? 0 : random();
            take(noise);
        }
    }
}

// Returns the bytes that a line describes: bytes in hex, and 'text' for a text with its length in front.
inline Bytes Frame(const std::string& line) {
    Bytes bytes;
    std::istringstream words(line);
    for (std::string word; words >> word;) {
        if (word[0] == '\'') {
            bytes.insert(bytes.end(), {static_cast<uint8_t>(word.size() - 2), 0});
            bytes.insert(bytes.end(), word.begin() + 1, word.end() - 1);
        } else {
            for (size_t i = 0; i < word.size(); i += 2) bytes.push_back(std::stoi(word.substr(i, 2), nullptr, 16));
        }
    }
    return bytes;
}

// A body, and the bytes that it must have, written as for Frame.
struct Known {
    Bytes body;
    const char* frame;
};
inline void ExpectBodies(std::initializer_list<Known> all) {
    for (const auto& [body, frame] : all) EXPECT_EQ(body, Frame(frame)) << frame;
}

// The ids of the messages that CHECK_MESSAGES tests.
inline std::set<int>& Checked() {
    static std::set<int> ids;
    return ids;
}
template <class Messages>
bool Remember() {
    Messages::Each([]<class Message>() { Checked().insert(static_cast<int>(Message::id)); });
    return true;
}

}  // namespace checks

using checks::Body, checks::Frame;

// Tests every message of a list, and adds the ids to Checked().
#define CHECK_MESSAGES(List)                                                                     \
    const bool isChecked##List = checks::Remember<List>();                                       \
    TEST(List, WhatIsWrittenReadsBackTheSame) { checks::WhatIsWrittenReadsBackTheSame<List>(); } \
    TEST(List, DamagedBodiesDoNoHarm) { checks::DamagedBodiesDoNoHarm<List>(); }
