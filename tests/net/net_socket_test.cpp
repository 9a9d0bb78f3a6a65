/*
 * Tests the two client sockets, GameSocket for the main server and SubGameSocket for a room, over
 * real connections on this machine. A test sets what the loopback server does on a connection or a
 * packet, connects, sends requests and reads the replies with Next. The cases cover numbering,
 * requests made while offline, hang-ups from both sides, timeouts, bad input and the recording
 * hooks. The sockets and hooks are static, so TearDown has to restore them after each test.
 */
#include <gtest/gtest.h>

#include "net/link/socket_hooks.h"
#include "net/link/sockets.h"
#include "tests/happens.h"
#include "tests/loopback.h"

using namespace std::chrono_literals;

namespace {

struct R_HELLO {
    static constexpr int id = 1;
    Str szTEXT;
    WIRE(szTEXT)
};
template <int Id>
struct Ask {
    static constexpr int id = Id;
    Str szTEXT;
    // REQUEST also supplies the nIDX and send() used below. The id decides the socket: 161 goes
    // out on GameSocket and 410013 on SubGameSocket.
    REQUEST(szTEXT)
};
using S_ASK = Ask<161>;
using S_ROOM_ASK = Ask<410013>;

template <class Socket>
std::string Next() {
    // GetPacket is tried before isActive is looked at, so a waiting message is taken before the
    // end of the connection is noticed.
    if (!Happens([] { return Socket::GetPacket(Socket::m_iData, Socket::m_bytebuffer) || !Socket::isActive; }))
        return "silence";
    // Gives the text of the next message, "gone" if the connection has ended, or "silence" if
    // neither happened in time. The packet's id is not checked, so this suits only servers that
    // answer with R_HELLO.
    return Socket::isActive ? Parse<R_HELLO>(Socket::m_bytebuffer).szTEXT : "gone";
}

struct SocketTest : testing::Test {
    static constexpr const char* kHere = "127.0.0.1";
    Loopback loop;
    // Refers into loop, so it must be declared after it.
    FrameServer& server = loop.server;

    // Hooks set by a test capture its local variables by reference, so they must be replaced
    // before another test can call them. The sockets are ended first. All this happens while the
    // loopback server still exists, as members are destroyed after TearDown.
    void TearDown() override {
        GameSocket::End();
        SubGameSocket::End();
        GameSocket::connectLimit = 6000ms;
        SocketHooks::fetchAddress = [] {};
        SocketHooks::isFetchingAddress = [] { return false; };
        SocketHooks::recordMainPacket = SocketHooks::recordRoomPacket = [](int, const ByteBuffer&) {};
        SocketHooks::isReplaying = [] { return false; };
    }
    // Answers each request with its number and text.
    void Echo() {
        server.onPacket = [](Connection& client, int, ByteBuffer& body) {
            // Requests of both sockets can be parsed as S_ASK, because the two have the same
            // fields and the id is not part of the body. The reply carries the number, so a test
            // can see how requests were counted.
            const auto ask = Parse<S_ASK>(body);
            client.Send(R_HELLO{std::to_string(ask.nIDX) + ask.szTEXT});
        };
    }
    static void Request(std::string text) { S_ASK{.szTEXT = std::move(text)}.send(); }
};

TEST_F(SocketTest, BothSocketsWorkAtOnceWithTheirOwnNumbering) {
    Echo();
    ASSERT_TRUE(GameSocket::Connect(kHere, server.Port()));
    ASSERT_TRUE(SubGameSocket::Connect(kHere, server.Port()));
    Request(" a");
    // A large request between two small ones shows that long bodies arrive whole and in order.
    Request(std::string(30000, ' ') + "b");
    S_ROOM_ASK{.szTEXT = " c"}.send();
    EXPECT_EQ(Next<GameSocket>(), "154321 a");
    EXPECT_EQ(Next<GameSocket>(), "154322" + std::string(30000, ' ') + "b");
    EXPECT_EQ(Next<SubGameSocket>(), "154321 c");
    // Ending the room's socket must not touch the main one, which goes on counting from 154322 to
    // 154323.
    SubGameSocket::End();
    Request(" d");
    EXPECT_EQ(Next<GameSocket>(), "154323 d");
}

TEST_F(SocketTest, OfflineRequestsWaitForLoginAndFetchTheAddressOnce) {
    int fetches = 0;
    bool fetching = false;
    SocketHooks::fetchAddress = [&] { ++fetches, fetching = true; };
    SocketHooks::isFetchingAddress = [&] { return fetching; };
    Echo();
    // With no connection, main requests are kept and the first one starts fetching the address.
    // The second finds the fetch under way and starts no other, so the count stays 1.
    Request(" a");
    Request(" b");
    // Room requests made offline are not kept: the first reply on SubGameSocket below is " c",
    // with the first number.
    S_ROOM_ASK{.szTEXT = " lost"}.send();
    EXPECT_EQ(fetches, 1);

    ASSERT_TRUE(GameSocket::Connect(kHere, server.Port()));
    ASSERT_TRUE(SubGameSocket::Connect(kHere, server.Port()));
    // The login overtakes the waiting requests, which go out only on SendDelayPacket. Numbers are
    // given on sending and not on queuing, so the login gets 154321 and " a" gets 154322.
    Request(" login");
    EXPECT_EQ(Next<GameSocket>(), "154321 login");
    GameSocket::SendDelayPacket();
    EXPECT_EQ(Next<GameSocket>(), "154322 a");
    GameSocket::End();
    GameSocket::SendDelayPacket();
    EXPECT_EQ(fetches, 1);
    S_ROOM_ASK{.szTEXT = " c"}.send();
    EXPECT_EQ(Next<SubGameSocket>(), "154321 c");
}

TEST_F(SocketTest, MessagesBeforeAHangUpArriveButNoneFromOldConnections) {
    server.onConnect = [](Connection& client) {
        client.Send(R_HELLO{"signed in elsewhere"});
        client.Send(R_HELLO{"bye"});
        client.Close();
    };
    // Each round leaves "bye" unread. If Connect kept old messages, the next round would read
    // "bye" first. The request may reach a server that has already closed, and that must not cost
    // the messages already on their way.
    for (int i = 0; i < 20; ++i) {
        ASSERT_TRUE(GameSocket::Connect(kHere, server.Port()));
        Request("somebody there?");
        ASSERT_EQ(Next<GameSocket>(), "signed in elsewhere");
    }
    EXPECT_EQ(Next<GameSocket>(), "bye");
    // The flag may be raised only after the last message has been taken, or the player would be
    // told of the hang-up too early.
    EXPECT_FALSE(GameSocket::m_bdisMessage);
    EXPECT_EQ(Next<GameSocket>(), "gone");
    EXPECT_TRUE(GameSocket::m_bdisMessage);
}

TEST_F(SocketTest, RequestsBeforeAHangUpArriveWhileTheServerStillSends) {
    constexpr int kRequests = 200;
    std::atomic<int> arrived = 0;
    const std::string text(30000, ' ');
    server.onPacket = [&](Connection& client, int, ByteBuffer&) {
        ++arrived;
        client.Send(R_HELLO{text});
    };
    for (int burst = 1; burst <= 3; ++burst) {
        ASSERT_TRUE(SubGameSocket::Connect(kHere, server.Port()));
        // Queues 200 times 30,000 bytes, about 6 MB, and ends the socket at once. End must let the
        // queued requests go out, although the server keeps sending replies that nobody reads.
        for (int i = 0; i < kRequests; ++i) S_ROOM_ASK{.szTEXT = text}.send();
        SubGameSocket::End();
        ASSERT_TRUE(Happens([&] { return arrived == burst * kRequests; })) << arrived << " in burst " << burst;
    }
}

TEST_F(SocketTest, ConnectionEndsWhenTheServerSendsGarbage) {
    asio::io_context context;
    asio::ip::tcp::acceptor raw(context, {asio::ip::address_v4::loopback(), 0});
    ASSERT_TRUE(SubGameSocket::Connect(kHere, raw.local_endpoint().port()));
    auto client = raw.accept();
    // Read as a frame header, the bytes "/1.1" are the length 825110831, which is not a multiple
    // of 16, so the reader gives up and the socket closes.
    client.send(asio::buffer("HTTP/1.1 400 Bad Request\r\n\r\n"));
    EXPECT_EQ(Next<SubGameSocket>(), "gone");
}

// The system ignores new connections to a server whose queue of waiting ones is full.
TEST_F(SocketTest, TimedOutConnectDoesNotDisturbTheNextOne) {
    asio::io_context context;
    // Opened without an endpoint, because the constructor that takes one would already listen with
    // a longer queue.
    asio::ip::tcp::acceptor busy(context, asio::ip::tcp::v4());
    busy.bind({asio::ip::address_v4::loopback(), 0});
    busy.listen(0);
    asio::ip::tcp::socket first(context);
    first.connect(busy.local_endpoint());

    GameSocket::connectLimit = 300ms;
    const auto start = std::chrono::steady_clock::now();
    EXPECT_FALSE(GameSocket::Connect(kHere, busy.local_endpoint().port()));
    // Shows that the failure came from the time limit and not from a refusal, which would return
    // at once.
    EXPECT_GE(std::chrono::steady_clock::now() - start, 300ms);
    EXPECT_TRUE(GameSocket::m_bfaileMsg);

    Echo();
    ASSERT_TRUE(GameSocket::Connect(kHere, server.Port()));
    // Takes the first connection out of the queue, so there is room for the abandoned attempt. The
    // pause gives a late result of it time to do harm: it must neither replace the new connection
    // nor raise the failure flag.
    busy.accept();
    std::this_thread::sleep_for(50ms);
    Request(" still here");
    EXPECT_EQ(Next<GameSocket>(), "154321 still here");
    EXPECT_FALSE(GameSocket::m_bfaileMsg);
}

TEST_F(SocketTest, HostsAreAddressesOrNamesAndPortsAreChecked) {
    GameSocket::connectLimit = 1000ms;
    const struct {
        const char* host;
        int port;
        bool stands;
    } cases[] = {
        {"localhost", server.Port(), true},
        {"nobody.invalid", server.Port(), false},
        {"", server.Port(), false},
        {kHere, 0, false},
        {kHere, server.Port() + 65536, false},
        {kHere, server.Port() - 65536, false},
    };
    for (const auto& [host, port, stands] : cases) {
        // A port beyond 16 bits must be refused and not cut down: 50000 + 65536 = 115536 would
        // turn back into 50000 and reach the running server. Names under .invalid are reserved and
        // never resolve.
        EXPECT_EQ(GameSocket::Connect(host, port), stands) << host << " " << port;
        EXPECT_EQ(GameSocket::m_bfaileMsg, !stands);
    }
    try {
        // Loopback throws where IPv6 is missing, and the test then passes without this part.
        Loopback six(asio::ip::address_v6::loopback());
        EXPECT_TRUE(GameSocket::Connect("::1", six.server.Port()));
    } catch (const std::system_error&) {
        // This machine has no IPv6.
    }
}

TEST_F(SocketTest, PacketsAreRecordedAndHeldBackDuringAReplay) {
    std::vector<int> main, room;
    SocketHooks::recordMainPacket = [&](int id, const ByteBuffer&) { main.push_back(id); };
    SocketHooks::recordRoomPacket = [&](int id, const ByteBuffer&) { room.push_back(id); };
    server.onConnect = [](Connection& client) {
        for (int id : {12, 13, 131}) client.Send(id, {});
    };
    ASSERT_TRUE(GameSocket::Connect(kHere, server.Port()));
    ASSERT_TRUE(SubGameSocket::Connect(kHere, server.Port()));
    for (int i = 0; i < 3; ++i) Next<GameSocket>();
    // The main recording leaves out packet 13, while the room's recording below keeps all three.
    EXPECT_EQ(main, (std::vector{12, 131}));

    bool replaying = true;
    SocketHooks::isReplaying = [&] { return replaying; };
    // While a replay runs, packets from the server are held back, so these calls wait in vain and
    // m_iData stays 0. They are delayed and not lost: afterwards all three arrive in order.
    for (int i = 0; i < 5; ++i) Next<SubGameSocket>();
    EXPECT_EQ(SubGameSocket::m_iData[0], 0);
    replaying = false;
    for (int i = 0; i < 3; ++i) Next<SubGameSocket>();
    EXPECT_EQ(room, (std::vector{12, 13, 131}));
}

}  // namespace
