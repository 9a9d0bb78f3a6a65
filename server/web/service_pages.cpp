/*
 * Answers requests for photos, uploads, store receipts and video rewards, chosen by the path of
 * the request. Uploaded pictures are cut square, encoded as PNG and held in
 * `server.services.photos` under their file name, where Photo looks before it turns to the
 * pictures in the data folder. Receipts pass a signature check and a check for repeated orders
 * before any money is credited. For other paths AnswerService returns none, so that its caller can
 * go on looking.
 */
#include "server/web/service_pages.h"

#include <fmt/format.h>

#include <algorithm>
#include <nlohmann/json.hpp>

#include "core/store/files.h"
#include "core/store/launch_settings.h"
#include "engine/draw/pixels.h"
#include "platform/store/signature.h"
#include "server/main/desks.h"
#include "server/main/main_server.h"
#include "server/main/words.h"

// Returns the silver that an item brings when it is paid with real money; 0 if it is unknown.
int64_t GoldForMoney(const Player& player, const std::string& item);

namespace {

// Added to the player's `money` as it stands, while the answer to the client gives a hundredth of
// it: 500.
constexpr int64_t kVideo = 50'000;

std::string Field(const WebRequest& request, const std::string& name) {
    const auto found = request.fields.find(name);
    return found == request.fields.end() ? "" : found->second;
}

// The photo of a practice opponent: "Ayu.png" is "GUEST_AYU.png" in the data.
std::optional<std::string> GuestPhoto(PracticeServer& server, std::string name) {
    // Everything from the first dot on is dropped, and what remains must be all letters.
    // "Gita.png" becomes GUEST_GITA.png, but "ana-0.png" leaves "ana-0" and finds no guest.
    name = name.substr(0, name.find('.'));
    const auto letter = [](unsigned char c) { return std::isalpha(c) != 0; };
    if (name.empty() || !std::ranges::all_of(name, letter)) return {};
    std::ranges::transform(name, name.begin(), [](unsigned char c) { return std::toupper(c); });
    return Files::Read(server.data / "textures" / ("GUEST_" + name + ".png"));
}

WebAnswer Photo(PracticeServer& server, const std::string& name) {
    const auto& sent = server.services.photos;
    // Uploads come first, so an uploaded picture hides a guest's photo of the same name.
    if (const auto found = sent.find(name); found != sent.end()) return {found->second, "image/png"};
    const auto guest = GuestPhoto(server, name);
    return guest ? WebAnswer{*guest, "image/png"} : WebAnswer{"", "text/plain", 404};
}

// The file in an upload form that has no other field; empty if it isn't a picture.
std::string SentPicture(const std::string& form) {
    // The first blank line ends the headers of the form's part, and the last line break followed
    // by two dashes starts the closing boundary. With `from` at 120 and `to` at 620, the file is
    // the 496 bytes from 124 on. The check below also turns away a form in which the two marks
    // overlap.
    const size_t from = form.find("\r\n\r\n"), to = form.rfind("\r\n--");
    if (from == form.npos || to == form.npos || to < from + 4) return "";
    const auto file = form.substr(from + 4, to - from - 4);
    return SizeOfPicture(file) ? file : "";
}

// Stores the picture as "<id>.png" and replaces an earlier one of that name. Returns false and
// stores nothing if the picture can't be read or the player is unknown. Encoding it again as PNG
// makes a JPEG upload fit the image/png type that Photo sends.
bool Keep(PracticeServer& server, const std::string& player, const std::string& form) {
    const auto picture = ReadForScreen(SentPicture(form)).pixels;
    if (!picture || !server.players.contains(player)) return false;
    server.services.photos[player + ".png"] = Resources::EncodePng(*CutSquare(picture));
    return true;
}

// Receives a photo that the client uploads. Its file is named after the player's id, such as "ana.png".
WebAnswer Upload(PracticeServer& server, const WebRequest& request) {
    constexpr std::string_view kName = "filename=\"";
    const size_t from = request.body.find(kName) + kName.size();
    const auto player = request.body.substr(from, request.body.find(".png\"", from) - from);
    if (!Keep(server, player, request.body)) return {"", "text/plain", 400};
    server.services.inReview.insert(player + ".png");
    return {"0", "text/plain"};
}

// The result points into `server.players`, so changes made through it last. An empty session is
// refused, because it would match a player whose key is still empty.
Player* BySession(PracticeServer& server, const std::string& session) {
    const auto player = std::ranges::find_if(
        server.players, [&](const auto& one) { return !session.empty() && one.second.sessionKey == session; });
    return player == server.players.end() ? nullptr : &player->second;
}

// Stores the photo under a new name each time, because clients cache photos by name.
bool KeepNew(PracticeServer& server, Player& player, const std::string& form) {
    if (!Keep(server, player.id, form)) return false;
    auto& photos = server.services.photos;
    // Moves the entry that Keep has just made to its new name without copying the picture. The
    // number is the count of the other photos: if ana's is the first, it becomes "ana-0.png", and
    // her next one "ana-1.png". Older photos stay in the map, which keeps the numbers rising.
    auto sent = photos.extract(player.id + ".png");
    player.photo = sent.key() = fmt::format("{}-{}.png", player.id, photos.size());
    photos.insert(std::move(sent));
    server.Main().ShowOwnInfo(player);
    return true;
}

// The page on which a player at a desktop chooses a photo in the browser. Also receives the photo.
WebAnswer UploadPage(PracticeServer& server, const WebRequest& request) {
    Player* player = BySession(server, Field(request, "sid"));
    // An empty body means that the browser is opening the page, so it gets the form. The form
    // names no target and is therefore posted back to the same address, whose `sid` identifies the
    // player again.
    if (player && request.body.empty())
        return Page(server, "Your photo",
                    R"(<form method="post" enctype="multipart/form-data">)"
                    R"(<input type="file" name="fileupload" accept="image/png,image/jpeg"><button>)" +
                        Translated(server.language, "Send") + "</button></form>");
    // KeepNew runs only in the second case, when `player` is known not to be null.
    const char* text = !player                                  ? "Please open this page from the game."
                       : KeepNew(server, *player, request.body) ? "Thank you. Go back to the game."
                                                                : "That's not a picture. Please try another one.";
    return Page(server, "Your photo", Translated(server.language, text));
}

// Credits a new receipt and returns "0". Otherwise returns "1" for an invalid receipt, "2" for one that was used
// before, "99" for an unknown session.
std::string CheckReceipt(PracticeServer& server, const WebRequest& request) {
    const auto order = Field(request, "orderId");
    const Player* player = BySession(server, Field(request, "sid"));
    if (!player) return "99";
    // The signature covers order and product together, such as "17|piggy", so a receipt can't be
    // presented for another product.
    const auto paid = order + "|" + Field(request, "productid");
    if (!StoreSignature::IsValid(paid, Field(request, "product_token"), LaunchSettings::all["storeKey"])) return "1";
    // The order is recorded only after the signature has passed, so an invalid receipt doesn't use
    // up its number. `insert` reports false for an order that is already there.
    if (!server.services.credited.insert(order).second) return "2";
    const auto item = Field(request, "productid");
    Player& buyer = server.players.at(player->id);
    buyer.money += GoldForMoney(buyer, item);
    // Emptied after the credit, because GoldForMoney is given the buyer and may look at what the
    // piggy holds.
    if (item == "piggy") buyer.holdings.piggy = 0;
    return "0";
}

WebAnswer Receipt(PracticeServer& server, const WebRequest& request) {
    // The receipt is settled before the wish is looked at. When the verdict is lost, the credit
    // therefore stands, and a client that sends the same receipt again gets "2".
    const auto verdict = CheckReceipt(server, request);
    return server.Granted("lose the verdict") ? WebAnswer{"", "text/plain", 500} : WebAnswer{verdict, "text/plain"};
}

// Finds the player by id, which the client sends as `callkey`. The first value is "9" for an
// unknown player, "4" when the reward is wished to be late, which credits nothing, and "0" once
// the money is added.
WebAnswer VideoReward(PracticeServer& server, const WebRequest& request) {
    const auto player = server.players.find(Field(request, "callkey"));
    if (player == server.players.end()) return {R"({"jsonrtn0":"9","jsonrtn1":"","jsonrtn2":"Who are you?"})"};
    if (server.Granted("late reward")) return {R"({"jsonrtn0":"4","jsonrtn1":"","jsonrtn2":""})"};
    player->second.money += kVideo;
    return {nlohmann::json{{"jsonrtn0", "0"},
                           {"jsonrtn1", std::to_string(kVideo / 100)},
                           {"jsonrtn2", Translated(player->second, "You've earned [[GOLD]].")}}
                .dump()};
}

}  // namespace

// `text` goes in as HTML, which is how UploadPage passes its form. Callers translate it
// themselves.
WebAnswer Page(const PracticeServer& server, const std::string& heading, const std::string& text) {
    return {"<html><body><h1>" + Translated(server.language, heading) + "</h1><p>" + text + "</p></body></html>",
            "text/html"};
}

std::string PhotoOf(const std::string& nick) { return nick + ".png"; }

std::optional<WebAnswer> AnswerService(PracticeServer& server, const WebRequest& request) {
    const auto ends = [&](std::string_view page) { return request.path.ends_with(page); };
    // The part after the last slash. Without a slash, `rfind` gives npos, and adding 1 wraps to 0,
    // so the whole path is the name.
    const std::string name = request.path.substr(request.path.rfind('/') + 1);
    if (request.path.starts_with("/_upload/sm_photo/")) return Photo(server, name);
    if (name == "GUIDE_SOLO_VN.png" || name == "GUIDE_SOLO_KOR.png")
        return WebAnswer{Files::Read(server.data / "textures" / name).value_or(""), "image/png"};
    if (request.path.starts_with("/graph/")) {
        // Any path below /graph/ gets the same picture, with a fixed time of last change.
        auto picture = Photo(server, "Gita.png");
        picture.modified = "Mon, 21 Dec 2026 08:00:00 GMT";
        return picture;
    }
    if (ends("vessafileupload.html")) return Upload(server, request);
    if (ends("webphotoupload.html")) return UploadPage(server, request);
    if (ends("/AndroidPurchaseVerify/game_call.html")) return Receipt(server, request);
    if (ends("facebook_friend.html")) return WebAnswer{"0", "text/plain"};
    if (ends("/store/account/orderhistory/"))
        return Page(server, "Your orders", Translated(server.language, "It's all just practice."));
    if (ends("adop_clientcallback.html")) return VideoReward(server, request);
    return {};
}
