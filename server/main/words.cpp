#include "server/main/words.h"

#include <map>

#include "core/text/phrases.h"

namespace {

// clang-format off
const std::map<std::string_view, const char*> kIndonesian{
    // main screen and lobby
    {"Welcome to the practice server. Everybody here plays for fun.", "Selamat datang di server latihan. Semua bermain untuk bersenang-senang."},
    {"Good to see you! Shall we play?", "Senang bertemu! Ayo main?"},
    {"Hey, that tickles!", "Hei, geli!"},
    {"Share", "Bagikan"},
    {"This tournament is closed.", "Turnamen ini sudah ditutup."},
    {"You do not have enough gold for the buy-in.", "Gold-mu belum cukup untuk biaya masuk."},
    {"You need @ gold for this table.", "Kamu butuh @ gold untuk meja ini."},
    {"This room is full.", "Ruang ini sudah penuh."},
    {"You are playing on another device.", "Kamu sedang bermain di perangkat lain."},
    {"Please sign in again.", "Silakan masuk lagi."},
    {"Hi! Anyone for a round?", "Hai! Ada yang mau main?"},
    {"All", "Semua"}, {"Basic", "Dasar"}, {"Mission", "Misi"}, {"Draw", "Ambil"}, {"Block", "Blok"}, {"Penalty", "Denda"}, {"Special", "Spesial"},
    {"Free", "Bebas"}, {"Amateur", "Amatir"},
    {"Twenty-eight bones and three friends.", "Dua puluh delapan batu dan tiga teman."},
    {"Two pairs of bones, one good nerve.", "Dua pasang batu, satu nyali besar."},
    {"Opens soon: the board is still being carved.", "Segera dibuka: papannya masih diukir."},

    // people
    {"What shall we call you?", "Siapa namamu?"},
    {"Somebody is already called @.", "Sudah ada yang bernama @."},
    {"Please choose a shorter name: up to 16 letters.", "Pilih nama yang lebih pendek: paling banyak 16 huruf."},
    {"No practice opponent is called @.", "Tidak ada lawan latihan yang bernama @."},
    {"@'s table is full.", "Meja @ sudah penuh."},
    {"Your message is on its way to @.", "Pesanmu sedang dikirim ke @."},
    {"You wrote: @", "Kamu menulis: @"},
    {"@ has heard that you could use some gold.", "@ sudah tahu kamu butuh gold."},
    {"@ is happy about your present.", "@ senang menerima kadomu."},
    {"This present cannot be sent.", "Kado ini tidak bisa dikirim."},
    {"Always up for a round", "Selalu siap bermain"},
    {"Nice to meet you!", "Salam kenal!"},
    {"Welcome! Shall we meet at a table tonight?", "Selamat datang! Malam ini kita bertemu di meja?"},
    {"Shall we be friends?", "Mau berteman?"},
    {"The practice tables are open day and night, and nobody loses real money.", "Meja latihan buka siang malam, dan tak ada yang kehilangan uang sungguhan."},
    {"You have found the practice tables. Show them to your friends!", "Kamu sudah menemukan meja latihan. Tunjukkan ke temanmu!"},
    {"Cards, bones and dice with friends", "Kartu, domino, dan dadu bersama teman"},

    // tables
    {"Practice makes perfect.", "Latihan membuat mahir."},
    {"Nice one!", "Bagus!"}, {"Hmm, let me see.", "Hmm, sebentar."}, {"I had that coming.", "Sudah kuduga."},
    {"Good luck everybody!", "Semoga beruntung semua!"}, {"One more hand?", "Main sekali lagi?"},
    {"@ is your friend now.", "@ sekarang temanmu."},
    {"@ will not disturb you any more.", "@ tidak akan mengganggumu lagi."},
    {"The house gives you new play gold.", "Bandar memberimu gold latihan baru."},
    {"The house gives @ new play gold.", "Bandar memberi @ gold latihan baru."},
    {"This room is closed.", "Ruang ini ditutup."},
    {"You are out of this cup. Watch it to the end, or leave.", "Kamu keluar dari turnamen ini. Tonton sampai selesai, atau pergi."},
    {"Somebody has just taken this seat.", "Kursi ini baru saja diambil orang lain."},
    {"You cannot sit down here.", "Kamu tidak bisa duduk di sini."},
    {"Nobody stands up in a tournament.", "Di turnamen tidak ada yang boleh berdiri."},
    {"Pocket pair", "Sepasang"}, {"High card", "Kartu tinggi"},
    {"Good luck!", "Semoga beruntung!"},
    {"This bone is taken.", "Batu ini sudah diambil."},
    {"Equally few points: who led wins, or who sits next after him.", "Poin terkecil sama: pembuka menang, atau yang duduk setelahnya."},
    {"This card is taken.", "Kartu ini sudah diambil."},
    {"The jackpot is nearly full.", "Jackpot hampir penuh."},
    {"The jackpot is open!", "Jackpot terbuka!"},
    {"The last players are taking their seats.", "Pemain terakhir sedang menuju kursinya."},
    {"Whoever gives up leaves what he has to the winner.", "Yang menyerah meninggalkan sisanya untuk pemenang."},
    {"You need @ gold at this table for the next round.", "Kamu perlu @ gold di meja ini untuk ronde berikutnya."},
    {"You are out of the tournament.", "Kamu tersingkir dari turnamen."},
    {"The tournament is played at this table.", "Turnamen dimainkan di meja ini."},
    {"You fold, and stand up.", "Kamu fold, lalu berdiri."},
    {"You stand up after this hand.", "Kamu berdiri setelah permainan ini."},
    {"You stand up after this hand, or fold to a raise.", "Kamu berdiri setelah permainan ini, atau fold jika ada raise."},
    {"You have reached level @.", "Kamu mencapai level @."},
    {"You can change the table after this hand.", "Kamu bisa pindah meja setelah permainan ini."},
    {"You have lost it all. Bring more to play on.", "Gold-mu habis. Bawa lagi untuk lanjut bermain."},

    // gifts and rewards
    {"A little to start with.", "Sedikit modal awal."},
    {"Welcome to the practice tables.", "Selamat datang di meja latihan."},
    {"@ gold for you", "@ gold untukmu"},
    {"You have earned [[GOLD]].", "Kamu mendapat [[GOLD]]."},
    {"Cash", "Uang"},
    {"Coupon", "Kupon"},
    {"Thank you!", "Terima kasih!"},
    {"Thanks for sharing", "Terima kasih sudah berbagi"},
    {"Type the code of your coupon. Try PARLOUR!", "Ketik kode kuponmu. Coba PARLOUR!"},
    {"There is no such coupon.", "Kupon itu tidak ada."},
    {"Do you like it here? Tell others, and get 100 gold!", "Kamu suka di sini? Ceritakan, dan dapatkan 100 gold!"},
    {"More free gold", "Gold gratis lainnya"},
    {"The hidden coin", "Koin tersembunyi"},
    {"Somebody left a coin under the table.", "Ada koin tertinggal di bawah meja."},
    {"Quests", "Misi"},
    {"Every quest pays when it is done.", "Setiap misi yang selesai memberi hadiah."},
    {"Found!", "Ketemu!"},
    {"A coin under the table is worth 25 gold.", "Koin di bawah meja bernilai 25 gold."},
    {"Choose a password of 6 to 12 characters for your safe. You need it each time.", "Pilih kata sandi 6 sampai 12 karakter untuk brankasmu. Kamu memerlukannya setiap kali."},
    {"Your safe does not do that today.", "Brankasmu tidak bisa melakukannya hari ini."},
    {"Play a little every day: each step of the gauge pays.", "Main sedikit setiap hari: tiap langkah memberi hadiah."},

    // pages
    {"You are signed in", "Kamu sudah masuk"},
    {"Go back to the game.", "Kembali ke permainan."},
    {"This week's best", "Terbaik minggu ini"},
    {"Your orders", "Pesananmu"},
    {"All of it is practice.", "Semuanya hanya latihan."},
    {"Your photo", "Fotomu"},
    {"Send", "Kirim"},
    {"Please open this page from the game.", "Buka halaman ini dari permainan."},
    {"Thank you. Go back to the game.", "Terima kasih. Kembali ke permainan."},
    {"That is no picture. Please try another one.", "Itu bukan gambar. Coba yang lain, ya."},

    // quests
    {"Say hello", "Sapa kami"}, {"Come to the main screen today.", "Datang ke layar utama hari ini."},
    {"Warm up", "Pemanasan"}, {"Play five hands of Zivized.", "Mainkan lima permainan Zivized."},
    {"Hunter", "Pemburu"}, {"Win a hundred gold from others.", "Menangkan seratus gold dari pemain lain."},
    {"Take your time", "Santai saja"}, {"Play thirty hands.", "Mainkan tiga puluh permainan."},
    {"A full day", "Hari yang penuh"}, {"Finish every quest of the day.", "Selesaikan semua misi hari ini."},
    {"Winning habit", "Terbiasa menang"}, {"Win fifty hands.", "Menangkan lima puluh permainan."},
    {"Straight ahead", "Lurus terus"}, {"Win ten hands of Zivized.", "Menangkan sepuluh permainan Zivized."},
    {"Royal", "Kerajaan"}, {"Win a hundred hands of Hold'em.", "Menangkan seratus permainan Hold'em."},
    {"Regular", "Pelanggan"}, {"Play two thousand hands.", "Mainkan dua ribu permainan."},
    {"Bone collector", "Kolektor domino"}, {"Win ten hands of Domino.", "Menangkan sepuluh permainan Domino."},
};
// clang-format on

}  // namespace

std::string Told(int language, const std::string& english) {
    const auto found = kIndonesian.find(english);
    return language && found != kIndonesian.end() ? found->second : english;
}

std::string Told(const Player& player, const std::string& english, const std::string& name) {
    const std::string text = Told(player.language, english);
    return name.empty() ? text : Filled(text, {{"@", name}});
}
