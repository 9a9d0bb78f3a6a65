/*
 * Translates the server's texts into Indonesian, with the English text itself as the key. A caller
 * writes its English sentence in place, and the lookup finds the translation only if each
 * character matches, including punctuation and the "@" sign. So when you change an English
 * sentence in the code, change its key here too, or players will quietly get English. The keys are
 * views of string literals, which live as long as the program. The map is filled when the program
 * starts, so don't translate from the initializer of a global in another file.
 */
#include "server/main/words.h"

#include <map>

#include "core/text/phrases.h"

namespace {

// clang-format off
const std::map<std::string_view, const char*> kIndonesian{
    // main screen and lobby
    {"Welcome to the practice server. Everybody here plays for fun.", "Selamat datang di server latihan. Semua bermain untuk bersenang-senang."},
    {"Good to see you! Shall we play?", "Senang bertemu! Main, yuk!"},
    {"Hey, that tickles!", "Hei, geli!"},
    {"Share", "Bagikan"},
    {"This tournament is closed.", "Turnamen ini sudah ditutup."},
    {"You don't have enough gold for the buy-in.", "Gold-mu belum cukup untuk biaya masuk."},
    {"You need @ gold for this table.", "Kamu butuh @ gold untuk meja ini."},
    {"This room is full.", "Ruang ini sudah penuh."},
    {"You're playing on another device.", "Kamu sedang bermain di perangkat lain."},
    {"Please sign in again.", "Silakan masuk lagi."},
    {"Hi! Anyone for a round?", "Hai! Ada yang mau main?"},
    {"All", "Semua"}, {"Basic", "Dasar"}, {"Mission", "Misi"}, {"Draw", "Ambil"}, {"Block", "Blok"}, {"Penalty", "Denda"}, {"Special", "Spesial"},
    {"Free", "Bebas"}, {"Amateur", "Amatir"},
    {"28 tiles and three friends.", "Dua puluh delapan batu dan tiga teman."},
    {"Two pairs, nerves of steel.", "Dua pasang batu, satu nyali besar."},
    {"Coming soon: we're still carving the board.", "Segera dibuka: papannya masih diukir."},

    // people
    {"What shall we call you?", "Siapa namamu?"},
    {"The name @ is taken.", "Sudah ada yang bernama @."},
    {"Please choose a shorter name: up to 16 letters.", "Pilih nama yang lebih pendek: paling banyak 16 huruf."},
    {"There is no player called @.", "Tidak ada lawan latihan yang bernama @."},
    {"@'s table is full.", "Meja @ sudah penuh."},
    {"Your message is on its way to @.", "Pesanmu sedang dikirim ke @."},
    {"You wrote: @", "Kamu menulis: @"},
    {"@ has heard that you could use some gold.", "@ sudah tahu kamu butuh gold."},
    {"@ loves your gift!", "@ senang menerima kadomu."},
    {"This gift can't be sent.", "Kado ini tidak bisa dikirim."},
    {"Always up for a round", "Selalu siap bermain"},
    {"Nice to meet you!", "Salam kenal!"},
    {"Welcome! Shall we meet at a table tonight?", "Selamat datang! Malam ini kita bertemu di meja?"},
    {"Want to be friends?", "Mau berteman?"},
    {"The practice tables are open day and night, and nobody loses real money.", "Meja latihan buka siang malam, dan tak ada yang kehilangan uang sungguhan."},
    {"You've found the practice tables. Show them to your friends!", "Kamu sudah menemukan meja latihan. Tunjukkan ke temanmu!"},
    {"Cards, dominoes and dice with friends", "Kartu, domino, dan dadu bersama teman"},

    // tables and mini games
    {"Practice makes perfect.", "Latihan membuat mahir."},
    {"Nice one!", "Bagus!"}, {"Hmm, let me see.", "Hmm, sebentar."}, {"I had that coming.", "Pantas saja aku kalah."},
    {"Good luck everybody!", "Semoga beruntung semua!"}, {"One more hand?", "Main sekali lagi?"},
    {"You and @ are friends now.", "@ sekarang temanmu."},
    {"@ won't bother you anymore.", "@ tidak akan mengganggumu lagi."},
    {"More play gold for you, on the house!", "Bandar memberimu gold latihan baru."},
    {"More play gold for @, on the house!", "Bandar memberi @ gold latihan baru."},
    {"This room is closed.", "Ruang ini ditutup."},
    {"You're out of the tournament. Watch it to the end, or leave.", "Kamu tersingkir dari turnamen. Tonton sampai selesai, atau keluar."},
    {"Somebody has just taken this seat.", "Kursi ini baru saja diambil orang lain."},
    {"You can't sit down here.", "Kamu tidak bisa duduk di sini."},
    {"You can't stand up in a tournament.", "Kamu tidak bisa berdiri di turnamen."},
    {"Pocket pair", "Sepasang"}, {"High card", "Kartu tinggi"},
    {"Good luck!", "Semoga beruntung!"},
    {"This tile is taken.", "Batu ini sudah diambil."},
    {"It's a tie! Whoever played first wins, or the next player in turn.", "Poin terkecil sama: pembuka menang, atau yang duduk setelahnya."},
    {"This card is taken.", "Kartu ini sudah diambil."},
    {"The jackpot is @ percent full.", "Jackpot sudah terisi @ persen."},
    {"Win two hands in a row, and the jackpot is yours!", "Menang dua kali berturut-turut, jackpot jadi milikmu!"},
    {"The last players are taking their seats.", "Pemain terakhir sedang menuju kursinya."},
    {"If you give up, the winner gets what you have left.", "Yang menyerah meninggalkan sisanya untuk pemenang."},
    {"You need @ gold at this table for the next round.", "Kamu perlu @ gold di meja ini untuk babak berikutnya."},
    {"You're out of the tournament.", "Kamu tersingkir dari turnamen."},
    {"You can't change tables in a tournament.", "Kamu tidak bisa pindah meja di turnamen."},
    {"You fold, and stand up.", "Kamu fold, lalu berdiri."},
    {"You'll stand up after this hand.", "Kamu berdiri setelah permainan ini."},
    {"You'll stand up after this hand, or fold to a raise.", "Kamu berdiri setelah permainan ini, atau fold jika ada raise."},
    {"You've reached level @.", "Kamu mencapai level @."},
    {"You can change tables after this hand.", "Kamu bisa pindah meja setelah permainan ini."},
    {"You were away, so you left your seat. Take a seat to play on.", "Kamu sempat pergi, jadi kursimu dilepas. Duduk lagi untuk lanjut bermain."},
    {"You've lost your buy-in. Buy in again to keep playing.", "Gold-mu habis. Bawa lagi untuk lanjut bermain."},

    // gifts, rewards, shop and safe
    {"A little something to start with.", "Sedikit modal awal."},
    {"Welcome to the practice tables.", "Selamat datang di meja latihan."},
    {"@ gold for you", "@ gold untukmu"},
    {"You've earned [[GOLD]].", "Kamu mendapat [[GOLD]]."},
    {"Cash", "Uang"},
    {"Coupon", "Kupon"},
    {"Thank you!", "Terima kasih!"},
    {"Thanks for sharing", "Terima kasih sudah berbagi"},
    {"Enter your coupon code. Try PARLOUR!", "Ketik kode kuponmu. Coba PARLOUR!"},
    {"There is no such coupon.", "Kupon itu tidak ada."},
    {"Enjoying the game? Rate it and get 100 gold!", "Suka game ini? Beri nilai dan dapatkan 100 gold!"},
    {"More free gold", "Gold gratis lainnya"},
    {"The hidden coin", "Koin tersembunyi"},
    {"Somebody left a coin under the table.", "Ada koin tertinggal di bawah meja."},
    {"Quests", "Misi"},
    {"Finish a quest to get its reward.", "Setiap misi yang selesai memberi hadiah."},
    {"Found!", "Ketemu!"},
    {"A coin under the table is worth 25 gold.", "Koin di bawah meja bernilai 25 gold."},
    {"Choose a password of 6 to 12 characters for your safe. You'll need it every time.", "Pilih kata sandi 6 sampai 12 karakter untuk brankasmu. Kamu memerlukannya setiap kali."},
    {"You can't do that with your safe today.", "Hari ini brankasmu tidak bisa dipakai untuk itu."},
    {"Play every day. The more days in a row, the more each step pays.", "Main setiap hari. Makin banyak hari berturut-turut, makin besar hadiahnya."},

    // pages
    {"You're signed in", "Kamu sudah masuk"},
    {"Go back to the game.", "Kembali ke permainan."},
    {"This week's best", "Terbaik minggu ini"},
    {"Your orders", "Pesananmu"},
    {"It's all just practice.", "Semuanya hanya latihan."},
    {"Your photo", "Fotomu"},
    {"Send", "Kirim"},
    {"Please open this page from the game.", "Buka halaman ini dari permainan."},
    {"Thank you. Go back to the game.", "Terima kasih. Kembali ke permainan."},
    {"That's not a picture. Please try another one.", "Itu bukan gambar. Coba yang lain, ya."},

    // quests
    {"Say hello", "Sapa kami"}, {"Come to the main screen today.", "Datang ke layar utama hari ini."},
    {"Warm up", "Pemanasan"}, {"Play five hands of Zivized.", "Mainkan lima permainan Zivized."},
    {"Hunter", "Pemburu"}, {"Win a hundred gold from others.", "Menangkan seratus gold dari pemain lain."},
    {"Take your time", "Santai saja"}, {"Play thirty hands.", "Mainkan tiga puluh permainan."},
    {"A full day", "Hari yang penuh"}, {"Finish every quest of the day.", "Selesaikan semua misi hari ini."},
    {"Winning habit", "Terbiasa menang"}, {"Win fifty hands.", "Menangkan lima puluh permainan."},
    {"Straight ahead", "Lurus terus"}, {"Win ten hands of Zivized.", "Menangkan sepuluh permainan Zivized."},
    {"Royal", "Kerajaan"}, {"Win a hundred hands of Hold'em.", "Menangkan seratus permainan Hold'em."},
    {"Regular", "Pelanggan tetap"}, {"Play two thousand hands.", "Mainkan dua ribu permainan."},
    {"Tile collector", "Kolektor domino"}, {"Win ten hands of Domino.", "Menangkan sepuluh permainan Domino."},
};
// clang-format on

}  // namespace

// Language 0 gives English, and any other number gives Indonesian, so a third language would need
// a choice of map here. A text without an entry comes back unchanged, which makes it harmless to
// pass in text that was never meant for translation, such as a field that is empty. The result is
// a new string, so it doesn't depend on `english` or on the map. No "@" is filled in at this
// point: the caller gets it as it stands in the translation.
std::string Translated(int language, const std::string& english) {
    const auto found = kIndonesian.find(english);
    return language && found != kIndonesian.end() ? found->second : english;
}

// Translates first and fills in `name` afterwards. The other order would fail, because the map
// knows the sentence only with its "@", and because the sign may stand elsewhere in the
// translation: "You and @ are friends now." becomes "@ sekarang temanmu." For "@ gold for you"
// with the name "500", a player with language 1 gets "500 gold untukmu", and one with language 0
// gets "500 gold for you". With an empty name, which is the default, the "@" stays in the text.
// The name itself isn't translated.
std::string Translated(const Player& player, const std::string& english, const std::string& name) {
    const std::string text = Translated(player.language, english);
    return name.empty() ? text : Filled(text, {{"@", name}});
}
