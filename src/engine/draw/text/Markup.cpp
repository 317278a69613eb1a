#include "engine/draw/text/Markup.h"

#include "engine/base/text/ParseNumber.h"
#include "engine/base/text/Text.h"

namespace engine {
namespace {

constexpr std::string_view kSpriteStandIn = "\uFFFC";

std::optional<Color> NamedColor(std::string_view name) {
    static constexpr std::pair<std::string_view, const char*> names[] = {
        {"black", "000000"},  {"blue", "0000FF"}, {"cyan", "00FFFF"},  {"aqua", "00FFFF"},   {"green", "008000"},
        {"lime", "00FF00"},   {"grey", "808080"}, {"gray", "808080"},  {"orange", "FFA500"}, {"magenta", "FF00FF"},
        {"purple", "800080"}, {"red", "FF0000"},  {"white", "FFFFFF"}, {"yellow", "FFFF00"},
    };
    for (const auto& [known, hex] : names) {
        if (known == name) return Color::FromHex(hex);
    }
    if (!name.starts_with('#')) return Color::Named(name);
    try {
        return Color::FromHex(name);
    } catch (const std::invalid_argument&) { return {}; }
}

std::optional<float> Number(std::string_view text) {
    const auto value = ParseNumber<float>(text);
    return value && std::isfinite(*value) ? value : std::nullopt;
}

struct Tag {
    std::string_view name, value;
    bool ends = false;
};
Tag ReadTag(std::string_view inside) {
    Tag tag;
    if (inside.starts_with('/')) {
        tag.ends = true;
        inside.remove_prefix(1);
    }
    if (inside.starts_with("sprite ")) {
        inside.remove_prefix(7);
        if (!inside.starts_with("name=")) return {};
        tag.name = "sprite";
    } else {
        tag.name = inside.substr(0, inside.find('='));
    }
    const std::size_t equals = inside.find('=');
    if (equals != inside.npos) tag.value = inside.substr(equals + 1);
    if (tag.value.size() >= 2 && tag.value.front() == '"' && tag.value.back() == '"') {
        tag.value = tag.value.substr(1, tag.value.size() - 2);
    }
    return tag;
}

class Reader {
public:
    MarkedText Read(std::string_view text) {
        while (!text.empty()) {
            const std::size_t open = std::min(text.find('<'), text.size());
            Write(text.substr(0, open));
            text.remove_prefix(open);
            const std::size_t close = text.find('>');
            if (close == text.npos) {
                Write(text);
                break;
            }
            if (!Take(ReadTag(text.substr(1, close - 1)))) {  // no tag: only its bracket is certainly text
                Write(text.substr(0, 1));
                text.remove_prefix(1);
            } else text.remove_prefix(close + 1);
        }
        return std::move(out_);
    }

private:
    struct Open {
        std::string_view name;
        TextPiece before;
    };
    void Write(std::string_view text) {
        if (text.empty()) return;
        now_.begin = out_.plain.size();
        out_.plain += text;
        now_.end = out_.plain.size();
        out_.pieces.push_back(now_);
    }
    bool Take(const Tag& tag) {
        if (tag.ends) return Close(tag.name);
        TextPiece next = now_;
        if (tag.name == "b" && tag.value.empty()) next.bold = true;
        else if (tag.name == "i" && tag.value.empty()) next.italic = true;
        else if (tag.name == "color") {
            next.color = NamedColor(tag.value);
            if (!next.color) return false;
        } else if (tag.name == "size") {
            next.size = Number(tag.value);
            if (!next.size || *next.size <= 0) return false;
        } else if (tag.name == "rotate") {
            const auto angle = Number(tag.value);
            if (!angle) return false;
            next.rotation = *angle;
        } else if (tag.name == "sprite") {
            now_.sprite = tag.value;
            Write(kSpriteStandIn);
            now_.sprite.clear();
            return true;
        } else return false;
        open_.push_back({tag.name, now_});
        now_ = std::move(next);
        return true;
    }
    bool Close(std::string_view name) {
        const auto last =
            std::find_if(open_.rbegin(), open_.rend(), [name](const Open& open) { return open.name == name; });
        if (last == open_.rend())
            return name == "b" || name == "i" || name == "color" || name == "size" || name == "rotate";
        const TextPiece& before = last->before;  // only what this tag had set goes back
        if (name == "b") now_.bold = before.bold;
        if (name == "i") now_.italic = before.italic;
        if (name == "color") now_.color = before.color;
        if (name == "size") now_.size = before.size;
        if (name == "rotate") now_.rotation = before.rotation;
        open_.erase(std::next(last).base());
        return true;
    }
    MarkedText out_;
    TextPiece now_;
    std::vector<Open> open_;
};

bool BeginsTag(char16_t c) { return c == u'/' || (c >= u'a' && c <= u'z') || (c >= u'A' && c <= u'Z'); }

}  // namespace

MarkedText ReadMarkup(std::string_view text) { return Reader().Read(text); }

std::string PlainName(std::string_view name) {
    std::u16string units = ToUtf16(name);
    std::erase_if(units, [](char16_t unit) { return unit < 0x20 || (unit >= 0x7F && unit < 0xA0); });
    for (std::size_t i = 0; i < units.size(); ++i) {
        if (units[i] == u'<' && (i + 1 == units.size() || BeginsTag(units[i + 1]))) units[i] = u'‹';
    }
    return FromUtf16(units);
}

}  // namespace engine
