/*
 * Turns HTML into plain lines of text. libxml2 builds a tree from the page, even from faulty
 * markup, and PageReader walks it in document order. Text is gathered in the last of the lines,
 * which stays open and may be empty, while every line before it is finished and has text. A block
 * element ends the open line before and after its content, whereas the text of inline elements
 * runs on in it. Lines must be called last, because it closes the open line and hands the list
 * over.
 */
#include "ui/web_page.h"

#include <libxml/HTMLparser.h>

#include <algorithm>
#include <array>
#include <memory>

namespace {

using Kind = PageLine::Kind;

constexpr std::array<std::string_view, 26> kBlocks{
    "address", "article", "blockquote", "br", "center", "dd", "div", "dl",      "dt",    "footer", "form", "h1", "h2",
    "h3",      "h4",      "h5",         "h6", "header", "hr", "li",  "section", "table", "tr",     "ul",   "ol", "p"};
constexpr std::array<std::string_view, 4> kUnseen{"noscript", "script", "style", "template"};

bool Has(const auto& names, std::string_view name) { return std::ranges::find(names, name) != names.end(); }

std::string_view Text(const xmlChar* text) { return text ? reinterpret_cast<const char*>(text) : ""; }

// Returns an empty line of the kind that the element begins. A list item is the `number`th of its list.
PageLine LineOf(const xmlNode& element, int number) {
    const auto name = Text(element.name);
    if (name == "title" || name == "h1") return {Kind::kTitle};
    // The names that get here with two characters and an h are h2 to h6 and hr, which is a rule
    // and no heading.
    if (name.size() == 2 && name[0] == 'h' && name != "hr") return {Kind::kHeading};
    if (name != "li") return {};
    PageLine item{Kind::kItem};
    if (element.parent && Text(element.parent->name) == "ol") item.number = number;
    return item;
}

class PageReader {
public:
    void Read(const xmlNode* node) {
        // Each call counts the list items among its own siblings, so a list within a list counts
        // from 1 again.
        int items = 0;
        for (; node; node = node->next) {
            if (node->type == XML_TEXT_NODE) Add(Text(node->content));
            if (node->type != XML_ELEMENT_NODE) continue;
            items += Text(node->name) == "li";
            ReadElement(*node, items);
        }
    }

    // Returns the lines, without the page's title if there is a main heading, because both usually say the same.
    std::vector<PageLine> Lines() {
        EndLine();
        lines_.pop_back();
        const auto isTitle = [](const PageLine& line) { return line.kind == Kind::kTitle; };
        if (titled_ && std::ranges::count_if(lines_, isTitle) > 1) lines_.erase(lines_.begin());
        return std::move(lines_);
    }

private:
    void ReadElement(const xmlNode& element, int number) {
        const auto name = Text(element.name);
        // Pictures within a page can have titles too, so a title counts only before the first line
        // is finished.
        const bool title = name == "title" && lines_.size() == 1;
        if (Has(kUnseen, name) || (name == "title" && !title)) return;
        if (name == "td" || name == "th") Add(" ");
        if (!title && !Has(kBlocks, name)) return Read(element.children);
        EndLine();
        // A paragraph at the beginning of a list item belongs to the item's line.
        if (const PageLine line = LineOf(element, number); line.kind != Kind::kText) lines_.back() = line;
        Read(element.children);
        EndLine();
        // An empty heading leaves its kind on the open line. Without this, the text after it would
        // become a heading.
        lines_.back() = {};
        titled_ |= title && lines_.size() > 1;
    }

    void EndLine() {
        std::string& text = lines_.back().text;
        if (text.ends_with(' ')) text.pop_back();
        if (!text.empty()) lines_.emplace_back();
    }

    // Looks at the text gathered so far, so blanks at the end of one element and the start of the
    // next make one space too.
    void Add(std::string_view more) {
        std::string& text = lines_.back().text;
        for (const char character : more) {
            const bool blank = std::string_view(" \t\r\n").find(character) != std::string_view::npos;
            if (!blank)
                text += character;
            else if (!text.empty() && !text.ends_with(' '))
                text += ' ';
        }
    }

    std::vector<PageLine> lines_{1};
    bool titled_ = false;
};

}  // namespace

std::vector<PageLine> ReadableLines(std::string_view html) {
    const std::unique_ptr<xmlDoc, decltype(&xmlFreeDoc)> page(
        htmlReadMemory(html.data(), static_cast<int>(html.size()), nullptr, "UTF-8",
                       HTML_PARSE_RECOVER | HTML_PARSE_NOERROR | HTML_PARSE_NOWARNING | HTML_PARSE_NONET),
        xmlFreeDoc);
    PageReader reader;
    if (page) reader.Read(page->children);
    return reader.Lines();
}
