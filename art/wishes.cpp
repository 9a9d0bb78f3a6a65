/*
 * Turns the text lists of a folder into the pictures, animations and sounds to make, and answers
 * the painters' questions about a picture's options. ReadWishes splits each line into words and
 * hands them to a List, which goes by the first word. Names with braces expand into several
 * entries, and the choices taken replace $1, $2 and so on in option values. An atlas line applies
 * to the lines after it in the same file, so it has to come first. A line that can't be read ends
 * the whole reading with an exception.
 */
#include <algorithm>
#include <cctype>
#include <fstream>
#include <sstream>
#include <stdexcept>
#include <utility>

#include "wanted.h"

namespace {

using Words = std::vector<std::string>;

// Splits at blanks, except between quotes.
Words Split(const std::string& line) {
    Words words;
    std::string word;
    // The flag any records that a word has begun, even an empty one: "" gives an empty word, while
    // a run of blanks gives none. Quotes may start inside a word, so en="Big win" becomes the
    // single word en=Big win. An open quote lasts to the end of the line.
    bool quoted = false, any = false;
    for (const char c : line) {
        if (c == '"') {
            quoted = !quoted, any = true;
        } else if (!quoted && (c == ' ' || c == '\t')) {
            if (any) words.push_back(std::exchange(word, {}));
            any = false;
        } else {
            word += c, any = true;
        }
    }
    if (any) words.push_back(word);
    return words;
}

Words SplitAt(const std::string& text, char mark) {
    Words parts;
    std::istringstream in(text);
    for (std::string part; std::getline(in, part, mark);) parts.push_back(part);
    // getline doesn't report an empty last part, so it is added here: "a," gives "a" and "". The
    // result therefore has at least one part, even for empty text.
    if (text.empty() || text.back() == mark) parts.emplace_back();
    return parts;
}

// Either a list such as a,b or a range such as 1..3, which gives 1, 2 and 3. Leading zeros are
// lost, so 08..10 starts with 8. A range that runs backwards gives nothing, and then the whole
// pattern yields no names.
Words Choices(const std::string& inside) {
    const size_t dots = inside.find("..");
    if (dots == inside.npos) return SplitAt(inside, ',');
    Words choices;
    for (int i = std::stoi(inside), last = std::stoi(inside.substr(dots + 2)); i <= last; ++i)
        choices.push_back(std::to_string(i));
    return choices;
}

// A name in which each brace was replaced by one of its choices, and those choices.
struct Expanded {
    std::string name;
    Words taken;
};
// Handles the first brace and calls itself for the text after it, so the first brace varies
// slowest: a{1,2}_{x,y} gives a1_x, a1_y, a2_x, a2_y. This order also becomes the order of an
// animation's frames. Braces can't be nested.
std::vector<Expanded> Expand(const std::string& pattern) {
    const size_t open = pattern.find('{'), close = pattern.find('}');
    if (open == pattern.npos || close == pattern.npos) return {{pattern, {}}};
    std::vector<Expanded> all;
    const auto rest = Expand(pattern.substr(close + 1));
    for (const std::string& choice : Choices(pattern.substr(open + 1, close - open - 1))) {
        for (const Expanded& end : rest) {
            Expanded one{pattern.substr(0, open) + choice + end.name, {choice}};
            one.taken.insert(one.taken.end(), end.taken.begin(), end.taken.end());
            all.push_back(std::move(one));
        }
    }
    return all;
}

std::string Filled(std::string value, const Words& taken) {
    for (size_t i = 0; i < taken.size(); ++i) {
        const std::string mark = "$" + std::to_string(i + 1);
        // The search starts from the beginning after each replacement, so a choice must not
        // contain its own mark. $1 also matches the start of $10, which limits values to nine
        // choices.
        for (size_t at; (at = value.find(mark)) != value.npos;) value.replace(at, mark.size(), taken[i]);
    }
    return value;
}

void ReadSlice(Wanted& wanted) {
    if (!wanted.Is("slice")) return;
    const Words parts = SplitAt(wanted.Text("slice"), ',');
    // One number applies to all four sides. With two or three, only the first counts.
    for (int i = 0; i < 4; ++i) wanted.slice[i] = std::stod(parts[parts.size() == 4 ? i : 0]);
}

class List {
public:
    explicit List(Wishes& wishes) : wishes_(wishes) {}

    void Take(const Words& words) {
        if (words[0] == "atlas") {
            atlas_ = words.at(1);
            // Without a scale of its own, an atlas goes back to kScale and doesn't keep the
            // previous one's.
            scale_ = words.size() > 2 ? std::stod(words[2]) : kScale;
        } else if (words[0] == "figure") {
            TakeFigure(words);
        } else if (words[0] == "sound") {
            TakeSound(words);
        } else {
            TakePictures(words);
        }
    }

private:
    static std::map<std::string, std::string, std::less<>> Options(const Words& words, size_t from) {
        std::map<std::string, std::string, std::less<>> options;
        for (size_t i = from; i < words.size(); ++i) {
            // A word without = becomes a key with an empty value, which is enough for Is. Only the
            // first = separates, so values may contain more of them, and a repeated key keeps its
            // last value.
            const size_t equals = std::min(words[i].find('='), words[i].size());
            options[words[i].substr(0, equals)] = words[i].substr(std::min(equals + 1, words[i].size()));
        }
        return options;
    }

    // figure NAME ANIMATION frames=PATTERN seconds=1.2 scale=1
    void TakeFigure(const Words& words) {
        const auto options = Options(words, 3);
        for (const Expanded& figure : Expand(words.at(1))) {
            Animation animation{figure.name, words.at(2), atlas_, std::stod(options.at("seconds")), 1, {}};
            if (options.contains("scale")) animation.scale = std::stod(options.at("scale"));
            // The figure's choices are filled in before the frames expand. With the name cat{1,2}
            // and frames=cat$1_{0..2}, the first animation gets cat1_0, cat1_1 and cat1_2.
            for (const Expanded& frame : Expand(Filled(options.at("frames"), figure.taken)))
                animation.frames.push_back(frame.name);
            wishes_.animations.push_back(std::move(animation));
        }
    }

    // sound WHAT NAME NAME ...
    void TakeSound(const Words& words) {
        Noise noise{words.at(1), {}};
        for (size_t i = 2; i < words.size(); ++i)
            for (const Expanded& one : Expand(words[i])) noise.names.push_back(one.name);
        wishes_.sounds.push_back(std::move(noise));
    }

    // The line holds painter, name, size and options: medal m_{1,2} 60x80 place=$1 gives two
    // pictures of 60 by 80 with place 1 and 2. Each has its own copy of the options to fill in.
    void TakePictures(const Words& words) {
        const Words size = SplitAt(words.at(2), 'x');
        const auto options = Options(words, 3);
        for (const Expanded& one : Expand(words.at(1))) {
            Wanted wanted{atlas_, one.name, words[0], std::stod(size.at(0)), std::stod(size.at(1)),
                          scale_, {},       options};
            for (auto& [key, value] : wanted.options) value = Filled(value, one.taken);
            // Has to follow the loop above, because slice may contain marks such as $1 as well.
            ReadSlice(wanted);
            (atlas_ == "textures" ? wishes_.textures : wishes_.sprites).push_back(std::move(wanted));
        }
    }

    Wishes& wishes_;
    std::string atlas_;
    double scale_ = kScale;
};

}  // namespace

std::string Wanted::Text(std::string_view key, std::string_view otherwise) const {
    const auto found = options.find(key);
    return found == options.end() ? std::string(otherwise) : found->second;
}

// The fallback applies only if the key is missing. A key that is there without a number makes stod
// throw.
double Wanted::Number(std::string_view key, double otherwise) const {
    const auto found = options.find(key);
    return found == options.end() ? otherwise : std::stod(found->second);
}

Color Wanted::Tint(std::string_view key, Color otherwise) const {
    const auto found = options.find(key);
    return found == options.end() ? otherwise : Tone::Named(found->second);
}

namespace {
constexpr std::pair<std::string_view, bool> kLanguages[] = {{"_ID", true},   {"_in", true},   {"_INDONESIA", true},
                                                            {"_ENG", false}, {"_eng", false}, {"_ENGLISH", false}};
}  // namespace

std::string Wanted::Caption() const {
    bool indonesian = Is("bare") && Text("bare") == "id";
    // Looks anywhere in the name, since a state may follow the language, as in play_ID_OVER. If
    // several marks occur, the last match in the table decides. Indonesian falls back to the
    // English words if there is no id option.
    for (const auto& [mark, is] : kLanguages)
        if (name.find(mark) != name.npos) indonesian = is;
    return indonesian && Is("id") ? Text("id") : Text("en");
}

bool Wanted::Ends(std::string_view ending) const {
    std::string_view rest = name;
    for (const auto& [mark, is] : kLanguages)
        if (rest.ends_with(mark)) rest.remove_suffix(mark.size());
    // Compares from the back and capitalizes only the name, so the ending must be given in
    // capitals. The size check keeps the comparison from running past the start of the name. For
    // play_over_ENG, the loop leaves play_over, which matches _OVER.
    return rest.size() >= ending.size() && std::equal(ending.rbegin(), ending.rend(), rest.rbegin(),
                                                      [](char a, char b) { return a == std::toupper(b); });
}

Wishes ReadWishes(const std::filesystem::path& folder) {
    std::vector<std::filesystem::path> files;
    for (const auto& entry : std::filesystem::directory_iterator(folder))
        if (entry.path().extension() == ".txt") files.push_back(entry.path());
    // The directory's order is unspecified; sorting gives the same result on every run.
    std::sort(files.begin(), files.end());
    Wishes wishes;
    for (const auto& file : files) {
        // A new List for each file keeps an atlas and its scale from carrying over into the next
        // file.
        List list(wishes);
        std::ifstream in(file);
        int number = 0;
        for (std::string line; std::getline(in, line);) {
            ++number;
            const Words words = Split(line);
            // Only a line whose first word starts with # is skipped; a # further on is ordinary
            // text. Skipped lines still count towards the number in the message.
            if (words.empty() || words[0][0] == '#') continue;
            try {
                list.Take(words);
            } catch (const std::exception& error) {
                throw std::runtime_error(file.string() + ":" + std::to_string(number) + ": " + error.what());
            }
        }
    }
    return wishes;
}
