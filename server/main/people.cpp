/*
 * Answers the requests about friends, messages, profiles, presents, options, coupons and sharing.
 * AddPeople registers the handlers in groups; most of them change the player's circle and then
 * send the new state back on the same connection. Other people are practice opponents: Opponent
 * looks one up by name and returns an empty name if there is none. Gold is counted in hundredths
 * of what the texts show. Welcome is called from outside, once the main screen has been filled.
 */
#include <fmt/format.h>

#include <algorithm>

#include "protocol/main/all.h"
#include "server/main/desks.h"
#include "server/main/lobby_content.h"
#include "server/main/main_screen.h"
#include "server/main/words.h"

namespace {

constexpr int kMostMessages = 50, kMostPresents = 5, kFee = 5'000;
constexpr int64_t kLargestPresent = 1'000'000;

// Takes a name and returns a test for it that keeps its own copy of the name. It fits both friends
// and blocks, because the entries of both have a szNICK.
const auto kCalled = [](const std::string& nick) { return [nick](const auto& one) { return one.szNICK == nick; }; };

// The player's own records if `guest` is empty.
R_00_REF_USERINFO_GAME02 Records(const Player& me, const st00_LOBBYUSER01& guest) {
    R_00_REF_USERINFO_GAME02 records;
    // A guest's numbers are computed from name length and level, so the same guest shows the same
    // records each time. Three letters and level 5 give 3 * 13 + 5 = 44; the first game turns this
    // into 44 * 31 % 977 + 7 = 394, and the record gets 394, 262 and 394'000. Each game continues
    // from the seed of the one before, so a new order of games changes the guests' records.
    int seed = static_cast<int>(guest.szNICK.size()) * 13 + guest.nLEVEL;
    for (const char* game : {"41", "40", "36", "38", "37", "39"}) {
        seed = seed * 31 % 977 + 7;
        const auto record =
            guest.szNICK.empty() ? me.holdings.RecordAt(game) : Holdings::Record{seed, seed * 2 / 3, seed * 1'000};
        const st00_INT64 best = record.best;
        records.lRECORDSETLIST.push_back({.szGAMECODE = game,
                                          .nWINCNT = record.wins,
                                          .nLOSECNT = record.losses,
                                          .nBESTWINMONEY_H = best.nHI,
                                          .nBESTWINMONEY_L = best.nLO});
    }
    return records;
}

void ShowProfile(Session& s, const std::string& nick) {
    const Player& me = *s.player;
    const bool mine = nick == me.nick;
    // For the player's own profile the guest stays empty, which Records takes as the sign to use
    // the player's own numbers. The check for an unknown name must therefore leave out this case.
    const auto guest = mine ? st00_LOBBYUSER01{} : Opponent(nick);
    if (!mine && guest.szNICK.empty()) return SayInTicker(s, "There is no player called @.", nick);
    // A guest's gold follows from the level: level 3 has 162'900.
    const st00_INT64 money = mine ? me.money : guest.nLEVEL * 54'300;
    R_00_SHOW_USERINFO_FRAME01 card{.nISME = mine,
                                    .szNICK = nick,
                                    .nSEX = mine ? me.sex : static_cast<int>(guest.nSEX),
                                    .nGAMEMONEY_H = money.nHI,
                                    .nGAMEMONEY_L = money.nLO};
    card.stPHOTO = mine ? OwnInfo(me).stPHOTO : guest.stPHOTO;
    // Everybody starts with 3 likes, and the player's own like adds 1. The handler of
    // S_00_REQ_USERLIKE01 sends the resulting 4 as a fixed number, so change both together.
    card.nLIKECOUNT = 3 + me.circle.liked.contains(nick);
    card.szSTATUSMSG = mine               ? me.circle.status.value_or(Translated(me, "Nice to meet you!"))
                       : guest.nLEVEL % 2 ? ""
                                          : Translated(me, "Always up for a round");
    card.stUSERLEVEL = mine ? OwnInfo(me).stMYLEVEL : st00_USERLEVEL01{guest.nLEVEL, 40};
    card.nISBLOCKEDUSER = me.circle.Blocks(nick);
    card.nISLIKED = me.circle.liked.contains(nick);
    card.nISFRIEND = me.circle.Knows(nick);
    card.nBTN_GIFT = static_cast<int>(BTNSTATE::ENABLE);
    s.connection.Send(card);
    s.connection.Send(Records(me, guest));
}

void TellUnread(Session& s) { s.connection.Send(R_00_REF_MESSAGECOUNT01{s.player->circle.unread, BTNSTATE::ENABLE}); }

void SendMessages(Session& s) {
    const auto messages = Translated(*s.player, s.player->circle.messages, &st00_MESSAGE01::szMESSAGE);
    s.connection.Send(R_00_REF_MESSAGELIST01{kMostMessages, static_cast<int>(messages.size()), messages});
    // Sending the list counts as reading it. The counter is cleared before TellUnread, so the
    // client's number goes to 0 as well.
    s.player->circle.unread = 0;
    TellUnread(s);
}

void DeleteMessage(Session& s, bool all, int high, int low) {
    auto& messages = s.player->circle.messages;
    // A message's index comes in two halves and both must match; with `all` they are ignored. The
    // answer goes out even if nothing matched, with the count that is left.
    std::erase_if(messages, [=](const auto& one) { return all || (one.nIDX_H == high && one.nIDX_L == low); });
    s.connection.Send(R_00_REF_DELMESSAGE01{all, high, low, kMostMessages, static_cast<int>(messages.size())});
}

void Befriend(Session& s, const std::string& nick) {
    auto& circle = s.player->circle;
    // The client hears only of a friend who was really added. This relies on Befriend returning
    // true just then and putting the new friend at the end of the list.
    if (circle.Befriend(nick)) s.connection.Send(R_00_REF_ADDFRIEND01{circle.friends.back()});
}

void Unfriend(Session& s, const std::string& nick) {
    std::erase_if(s.player->circle.friends, kCalled(nick));
    s.connection.Send(R_00_REF_DELFRIEND01{nick});
}

void Block(Session& s, const std::string& nick) {
    s.player->circle.Block(nick);
    s.connection.Send(R_00_SUCC_USERBLOCK01{nick});
}

// Practice opponents always write back.
void PassOn(Session& s, const std::string& nick, const std::string& text) {
    SayInTicker(s, "Your message is on its way to @.", nick);
    // Write returns a reference to the opponent's answer, so the messages must not change before
    // it is sent. The unread count follows last, to include whatever Write did to it.
    const auto& answer = s.player->circle.Write(nick, MSGTYPE__NORMAL, Translated(*s.player, "You wrote: @", text));
    s.connection.Send(R_00_REF_ADDMESSAGELIST01{{answer}});
    TellUnread(s);
}

void OfferPresents(Session& s) {
    const st00_INT64 money = s.player->money, most = kLargestPresent;
    R_00_REF_SENDGIFTFORM01 form{money.nHI,     money.nLO, most.nHI, most.nLO, s.player->circle.presentsToday,
                                 kMostPresents, kFee};
    for (const int amount : {1'000, 5'000, 10'000, 50'000, 100'000, 500'000}) form.lITEMLIST.push_back({0, amount});
    s.connection.Send(form);
}

void GivePresent(Session& s, const std::string& nick, int64_t amount) {
    Player& me = *s.player;
    // An amount of 0 or less is refused, since a negative one would add gold to the sender. The
    // sender must own the whole amount, and the counter allows five presents: the fifth still
    // passes with the counter at 4, the sixth doesn't.
    if (amount <= 0 || amount > kLargestPresent || amount > me.money || me.circle.presentsToday >= kMostPresents)
        return SayInTicker(s, "This gift can't be sent.");
    me.money -= amount;  // the amount includes the fee
    const st00_INT64 money = me.money;
    // The counter is raised inside the packet, so the client gets the number including this
    // present. Nobody is credited, because `nick` only appears in the notice.
    s.connection.Send(R_00_SUCC_SENDGIFT01{money.nHI, money.nLO, ++me.circle.presentsToday, kMostPresents, kFee});
    s.connection.Send(OwnInfo(me));
    SayInTicker(s, "@ loves your gift!", nick);
}

void Name(PracticeServer& server, Session& s, const std::string& nick, int sex) {
    constexpr size_t kLongest = 16;
    if (nick.size() > kLongest)
        return s.connection.Send(
            R_00_SHOW_NICKNAMESET01{Translated(*s.player, "Please choose a shorter name: up to 16 letters.")});
    const bool taken = std::ranges::any_of(server.players, [&](const auto& one) { return one.second.nick == nick; });
    // Names have to be unique among players and practice opponents alike, because ShowProfile
    // finds people by name alone. After a refusal the client gets the name form again, with the
    // reason as its text.
    if (nick.empty() || taken || !Opponent(nick).szNICK.empty())
        return s.connection.Send(R_00_SHOW_NICKNAMESET01{Translated(*s.player, "The name @ is taken.", nick)});
    s.player->nick = nick;
    s.player->sex = sex;
    s.connection.Send(R_00_SUCC_SETNICKNAME01{sex, nick});
    s.connection.Send(OwnInfo(*s.player));
}

void Reward(Session& s, const std::string& title, int64_t gold) {
    // The order of the two variables matters: `before` is read first, then the gold is added while
    // `after` is set. With 20'000 at hand and a reward of 50'000, they hold 20'000 and 70'000, and
    // the text says 500 gold.
    const st00_INT64 before = s.player->money, after = s.player->money += gold;
    s.connection.Send(R_00_SHOW_MONEYREWARD01{Translated(*s.player, title),
                                              Translated(*s.player, "@ gold for you", std::to_string(gold / 100)), 0,
                                              before.nHI, before.nLO, after.nHI, after.nLO});
}

// Works for any packet with these four fields. The story is taken by value and handed back, so
// fields that the caller has already set, such as the share code or the message index, are kept.
template <class Story>
Story Shared(PracticeServer& server, const Session& s, Story story) {
    story.szIMGURL = server.WebAddress("/news.html");
    story.szLINKNAME = "Parlour";
    story.szLINKURL = server.WebAddress("/news.html");
    story.szCAPTION = Translated(*s.player, "Cards, dominoes and dice with friends");
    return story;
}

void AddFriends(Answers& answers) {
    // The handlers below capture this helper by value, because they are still called after
    // AddFriends has returned.
    const auto sendFriends = [](Session& s) { s.connection.Send(R_00_REF_FRIENDLIST01{s.player->circle.friends}); };
    answers.On<S_00_REQ_FRIENDFRAME01>([=](Session& s, const auto&) {
        s.connection.Send(R_00_SHOW_FRIENDFRAME01{BTNSTATE::ENABLE});
        sendFriends(s);
    });
    answers.On<S_00_REQ_FRIENDLIST01>([=](Session& s, const auto&) { sendFriends(s); });
    answers.On<S_00_REQ_DELFRIEND01>([](Session& s, const auto& request) { Unfriend(s, request.szNICK); });
    answers.On<S_00_REQ_CHASEFRIEND01>(
        [](Session& s, const auto& request) { SayInTicker(s, "@'s table is full.", request.szNICK); });
    answers.On<S_00_REQ_BLOCKLIST01>(
        [](Session& s, const auto&) { s.connection.Send(R_00_REF_BLOCKLIST01{s.player->circle.blocks}); });
    answers.On<S_00_REQ_BLOCKUSER01>([](Session& s, const auto& request) { Block(s, request.szNICK); });
    answers.On<S_00_REQ_UNBLOCKFRIEND01>([](Session& s, const auto& request) {
        std::erase_if(s.player->circle.blocks, kCalled(request.szNICK));
        s.connection.Send(R_00_REF_DELBLOCKFRIEND01{request.szNICK});
    });
    answers.On<S_00_REQ_ADDFRIEND01>([](Session& s, const auto& request) {
        // One request covers three cases. An invitation from the player only adds the friend, as
        // there is no message to delete. A rejection only deletes the message, and any other type,
        // such as an acceptance, does both.
        if (request.nMSG_TYPE != MSGTYPE__INVITE) DeleteMessage(s, false, request.nMSGIDX_H, request.nMSGIDX_L);
        if (request.nMSG_TYPE != MSGTYPE__INVITE_REJECT) Befriend(s, request.szNICK);
    });
}

void AddMessages(Answers& answers) {
    answers.On<S_00_REQ_MESSAGELIST01>([](Session& s, const auto&) { SendMessages(s); });
    answers.On<S_00_REQ_DELMESSAGE01>([](Session& s, const auto& request) {
        DeleteMessage(s, request.nDELETEALL == 1, request.nMESSAGEIDX_H, request.nMESSAGEIDX_L);
    });
    answers.On<S_00_REQ_SENDMESSAGE01>(
        [](Session& s, const auto& request) { PassOn(s, request.szNICK, request.szMESSAGE); });
    answers.On<S_00_REQ_SENDBEGGING01>([](Session& s, const auto& request) {
        SayInTicker(s, "@ has heard that you could use some gold.", request.szNICK);
    });
}

void AddProfiles(Answers& answers) {
    answers.On<S_00_REQ_USERINFO01>([](Session& s, const auto& request) { ShowProfile(s, request.szNICK); });
    answers.On<S_00_REQ_SEARCHUSER01>([](Session& s, const auto& request) { ShowProfile(s, request.szNICK); });
    answers.On<S_00_REQ_USERLIKE01>([](Session& s, const auto& request) {
        s.player->circle.liked.insert(request.szNICK);
        s.connection.Send(R_00_SUCC_USERLIKE01{request.szNICK, 4});
    });
    answers.On<S_00_REQ_SETSTATUSMSG01>(
        [](Session& s, const auto& request) { s.player->circle.status = request.szSTATUSMSG; });
    answers.On<S_00_REQ_SENDGIFTFORM01>([](Session& s, const auto&) { OfferPresents(s); });
    answers.On<S_00_REQ_SENDGIFT01>([](Session& s, const auto& request) {
        GivePresent(s, request.szNICK, request.nGAMEMONEY_H * st00_INT64::kUnit + request.nGAMEMONEY_L);
    });
}

void AskForCoupon(Session& s) {
    s.connection.Send(R_00_SHOW_COUPONFORM01{Translated(*s.player, "Enter your coupon code. Try PARLOUR!"), 12});
}

void AddOwnThings(Answers& answers) {
    answers.On<S_00_REQ_SETNICKNAME01>(
        [](PracticeServer& server, Session& s, const auto& request) { Name(server, s, request.szNICK, request.nSEX); });
    answers.On<S_00_REQ_OPTIONINFO01>([](Session& s, const auto&) {
        const auto& now = s.player->circle.options;
        s.connection.Send(R_00_SHOW_OPTION01{now.nNEWNOTICE, now.nNEWOTHERGAMES, now.nNEWVERSION, now.nRECEIVEMESSAGE,
                                             now.nRECEIVEINVITE, now.nRECEIVEPUSH, now.szMARKETURL});
    });
    answers.On<S_00_REQ_OPTIONCHANGE01>([](Session& s, const auto& request) {
        auto& now = s.player->circle.options;
        // Only these three switches are taken from the request; the other options keep their
        // values. The stored options are themselves a packet, so they go back whole.
        now.nRECEIVEMESSAGE = request.nRECEIVEMESSAGE;
        now.nRECEIVEINVITE = request.nRECEIVEINVITE;
        now.nRECEIVEPUSH = request.nRECEIVEPUSH;
        s.connection.Send(now);
    });
    answers.On<S_00_REQ_NOTICEINFO01>([](PracticeServer& server, Session& s, const auto&) {
        // Opening the news clears its mark as new, and the options are sent again so that the
        // client drops the mark too.
        s.player->circle.options.nNEWNOTICE = 0;
        s.connection.Send(s.player->circle.options);
        s.connection.Send(R_00_EVENTWEBVIEW01{server.WebAddress("/news.html")});
    });
    answers.On<S_00_REQ_COUPONFORM01>([](Session& s, const auto&) { AskForCoupon(s); });
    answers.On<S_00_REQ_COUPONREWARD01>([](Session& s, const auto& request) {
        // The code must match exactly, so small letters are refused. The form's text in
        // AskForCoupon names the same code.
        if (request.szCOUPONCODE != "PARLOUR") return SayInTicker(s, "There is no such coupon.");
        s.connection.Send(R_00_SUCC_COUPONREWARD01{});
        Reward(s, "Coupon", 50'000);
    });
    answers.On<S_00_REQ_APPREVIEWREWARD01>([](PracticeServer& server, Session& s, const auto&) {
        s.connection.Send(R_00_DATA_APPREVIEWURL01{server.WebAddress("/news.html")});
        // These 10'000 are the 100 gold that Welcome promises in its request for a rating, so keep
        // the two in step.
        Reward(s, "Thank you!", 10'000);
    });
}

void AddSharing(Answers& answers) {
    answers.On<S_00_REQ_SHAREAPPINFO01>([](PracticeServer& server, Session& s, const auto&) {
        s.connection.Send(Shared(server, s, R_00_DATA_SHAREAPPINFO01{.szSHARECODE = "practice"}));
    });
    answers.On<S_00_REQ_SHAREAPPREWARD01>([](Session& s, const auto&) { Reward(s, "Thanks for sharing", 10'000); });
    answers.On<S_00_REQ_JOKBOSHAREINFO01>([](PracticeServer& server, Session& s, const auto& request) {
        s.connection.Send(Shared(server, s,
                                 R_00_DATA_JOKBOSHAREINFO01{.nMESSAGEIDX_H = request.nMESSAGEIDX_H,
                                                            .nMESSAGEIDX_L = request.nMESSAGEIDX_L}));
    });
    answers.On<S_00_REQ_JOKBOSHAREREWARD01>([](Session& s, const auto& request) {
        // The index is the one sent along with the story above. The shared message is deleted
        // before the reward is paid.
        DeleteMessage(s, false, request.nMESSAGEIDX_H, request.nMESSAGEIDX_L);
        Reward(s, "Thanks for sharing", 20'000);
    });
}

}  // namespace

void AddPeople(Answers& answers) {
    for (const auto add : {AddFriends, AddMessages, AddProfiles, AddOwnThings, AddSharing}) add(answers);
}

void Welcome(PracticeServer& server, Session& s) {
    // A player without a name is asked for one instead of being greeted; Name handles the reply.
    // The two wishes below are independent of this and of each other, so several forms may be sent
    // in one go.
    if (s.player->nick.empty())
        s.connection.Send(R_00_SHOW_NICKNAMESET01{Translated(*s.player, "What shall we call you?")});
    else
        SayInTicker(s, "Welcome to the practice server. Everybody here plays for fun.");
    if (server.Granted("coupon")) AskForCoupon(s);
    if (server.Granted("review"))
        s.connection.Send(R_00_SHOW_APPREVIEW01{Translated(*s.player, "Enjoying the game? Rate it and get 100 gold!")});
}
