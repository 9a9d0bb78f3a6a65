/*
 * Plays a store whose purchases live in one JSON file per player and whose answers go through
 * Reply to GoogleIABEventListener. Each change reads the whole list with Owned, alters it and
 * writes it back with Keep. Owned returns only entries whose signature fits the key given to init,
 * so init has to come first. A purchase is written after the player has chosen on the card, and it
 * stays until consumeProduct removes it.
 */
#include "platform/store/practice_store.h"

#include <algorithm>
#include <nlohmann/json.hpp>
#include <random>

#include "core/state/global_infos.h"
#include "core/store/files.h"
#include "core/store/launch_settings.h"
#include "core/text/language.h"
#include "core/web/palun_json.h"
#include "platform/store/billing_events.h"
#include "platform/store/signature.h"

using Reports = GoogleIABEventListener;

namespace {

// Returns the file with the player's purchases; each player has their own.
std::filesystem::path Book() {
    // The hash gives a file name of plain hex digits, whatever characters the login ID has.
    const auto account = std::hash<std::string>{}(cGlobalInfos::GetLoginID());
    return Files::data / fmt::format("practice_store_{:x}.json", account);
}

std::string Sign(const std::string& text) {
    return StoreSignature::Make(text, LaunchSettings::all["practiceStoreKey"]);
}

// Makes up an order number such as "GPA.3312-1111-2222-03333".
std::string NewOrderId() {
    static std::random_device random;
    std::string id = "GPA";
    for (const char* form : {".{:04}", "-{:04}", "-{:04}", "-{:05}"})
        id += fmt::format(fmt::runtime(form), random() % 10000);
    return id;
}

// Makes a signed purchase. The token of a paid one proves the payment.
StorePurchase Write(const std::string& productId, const std::string& orderId, int state) {
    // The order matters: the token goes into the JSON text, and the signature covers exactly that
    // text. Changing a field afterwards would leave text and signature behind, so a new state
    // needs a new Write.
    StorePurchase made{.packageName = "practice.parlour", .orderId = orderId, .productId = productId};
    made.purchaseState = state;
    made.purchaseToken = made.IsPending() ? "unpaid" : Sign(orderId + "|" + productId);
    made.originalJson = nlohmann::ordered_json{{"orderId", orderId},
                                               {"packageName", made.packageName},
                                               {"productId", productId},
                                               {"purchaseState", state},
                                               {"purchaseToken", made.purchaseToken}}
                            .dump();
    made.signature = Sign(made.originalJson);
    return made;
}

StorePurchase Read(const JsonText& entry) {
    // The entry holds the purchase as JSON text inside JSON, so it is parsed a second time. The
    // original text is kept unchanged because the signature is checked against it.
    const auto text = JsonText::Read(entry["purchase"]).value_or(JsonText());
    return {.packageName = text["packageName"],
            .orderId = text["orderId"],
            .productId = text["productId"],
            .purchaseToken = text["purchaseToken"],
            .signature = entry["signature"],
            .originalJson = entry["purchase"],
            .purchaseState = std::atoi(text["purchaseState"].c_str())};
}

}  // namespace

std::vector<StorePurchase> PracticeStore::Owned() const {
    // A missing or unreadable file counts as an empty list.
    const auto book = JsonText::Read(Files::Read(Book()).value_or(""));
    std::vector<StorePurchase> owned;
    if (book)
        for (const auto& entry : book->List("owned")) owned.push_back(Read(entry));
    // An entry that is filtered out here is also missing from the next Keep, and so disappears
    // from the file.
    std::erase_if(owned, [this](const StorePurchase& one) {
        return !StoreSignature::IsValid(one.originalJson, one.signature, publicKey_);
    });
    return owned;
}

void PracticeStore::Keep(const std::vector<StorePurchase>& owned) {
    auto list = nlohmann::json::array();
    // Text and signature are enough, since Read takes the other fields from the text.
    for (const auto& one : owned) list.push_back({{"purchase", one.originalJson}, {"signature", one.signature}});
    Files::Replace(Book(), nlohmann::json{{"owned", list}}.dump(1), Files::For::kOwner);
}

void PracticeStore::init(const std::string& publicKey) {
    // Set before PayWhatIsDue, whose call of Owned checks signatures with it.
    publicKey_ = publicKey;
    PayWhatIsDue();
    Reply(Opening(), [] { Reports::billingSupportedEvent(); });
}

// Marks pending purchases as paid.
void PracticeStore::PayWhatIsDue() {
    auto owned = Owned();
    // The order ID stays the same, so code that compares IDs still recognizes the purchase once it
    // is paid.
    for (auto& one : owned)
        if (one.IsPending()) one = Write(one.productId, one.orderId, StorePurchase::kPurchased);
    // With a key that fits no entry the list is empty, and writing it would wipe the player's
    // file.
    if (!owned.empty()) Keep(owned);
}

void PracticeStore::queryInventory(const std::vector<std::string>&) {
    // The list is read now and not when the reply runs, so it shows the state at the time of the
    // request. The product IDs don't narrow it.
    Reply(Opening(), [owned = Owned()] { Reports::queryInventorySucceededEvent(owned); });
}

void PracticeStore::Refuse(const std::string& reason) {
    Reply(manner_, [=] { Reports::purchaseFailedEvent(reason); });
}

void PracticeStore::purchaseProduct(const std::string& productId, const std::string& offer) {
    const auto owned = Owned();
    if (manner_ == Manner::kRefuses) return Refuse("refused");
    // One unconsumed purchase per product, even a pending one: consumeProduct looks only for the
    // product and couldn't tell two apart.
    if (std::ranges::count(owned, productId, &StorePurchase::productId))
        return Refuse("bought before, and not consumed");
    const auto pay = [=, this](int state) { return Call(this, "Pay", [=, this] { Pay(productId, state); }); };
    const auto question = std::string(ByLanguage({"Would you like to buy this?", "Mau membeli ini?"})) + "\n" + offer;
    // The middle choice cancels, because a second click on the buy button would hit it.
    PracticeCard::Show(ByLanguage({"Practice store", "Toko latihan"}), question,
                       {{ByLanguage({"Pay", "Bayar"}), pay(StorePurchase::kPurchased)},
                        {ByLanguage({"Cancel", "Batal"}), {this, "Refuse", [this] { Refuse("cancelled"); }}},
                        {ByLanguage({"Pay later", "Bayar nanti"}), pay(StorePurchase::kPending)}});
}

void PracticeStore::Pay(const std::string& productId, int state) {
    // Read again, because a pending purchase may have been paid while the question was open.
    auto owned = Owned();
    const auto bought = Write(productId, NewOrderId(), state);
    // Checked before anything is written, so a key that doesn't fit leaves the file as it was.
    if (!StoreSignature::IsValid(bought.originalJson, bought.signature, publicKey_)) return Refuse("wrong store key");
    owned.push_back(bought);
    Keep(owned);
    // The timer pays everything pending, not just this order: with A bought at 0 and B at 40, the
    // timer of A pays both at 60. No event is reported then, so the game learns of it at its next
    // query.
    if (bought.IsPending()) Later(60, CALL(PayWhatIsDue));
    Reply(manner_, [=] { Reports::purchaseSucceededEvent(bought); });
}

void PracticeStore::consumeProduct(const std::string& productId) {
    auto owned = Owned();
    const auto found = std::ranges::find(owned, productId, &StorePurchase::productId);
    if (found == owned.end() || manner_ == Manner::kRefuses)
        return Reply(manner_, [] { Reports::consumePurchaseFailedEvent("not owned"); });
    // Copied because erase invalidates `found`, while the reply still needs the purchase.
    const auto consumed = *found;
    owned.erase(found);
    // Written before the reply, so a query made in answer to it no longer finds the purchase.
    Keep(owned);
    Reply(manner_, [=] { Reports::consumePurchaseSucceededEvent(consumed); });
}

void AddPracticeStore(Object* services) {
    if (const Manner manner = MannerOf("store"); manner != Manner::kAbsent) services->Add<PracticeStore>(manner);
}
