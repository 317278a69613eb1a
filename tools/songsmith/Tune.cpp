#include "Tune.h"

#include <array>
#include <cctype>
#include <map>

#include <fmt/format.h>

namespace songsmith {
namespace {

const std::map<std::string_view, Tile> kTileNames = {
    {"silent", Tile::None},
    {"strong", Tile::Strong},
    {"down", Tile::FlickDown},
    {"left", Tile::FlickLeft},
    {"up", Tile::FlickUp},
    {"right", Tile::FlickRight},
    {"all-strong", Tile::AllStrong},
    {"all-flick", Tile::AllFlick},
    {"spam", Tile::Spam},
    {"slide", Tile::Slide},
    {"wavy", Tile::Wavy},
    {"trace", Tile::Trace},
    {"big", Tile::Big},
    {"dotted", Tile::Dotted},
};

class Reader {
public:
    Reader(std::string_view abc, Ticks unit, Ticks bar, int sharps) : text_(abc), unit_(unit), bar_(bar) {
        constexpr std::string_view kFifths = "FCGDAEB";
        for (int i = 0; i < sharps; ++i) key_[kFifths[i] - 'A'] = 1;
        for (int i = 0; i < -sharps; ++i) key_[kFifths[6 - i] - 'A'] = -1;
    }

    Tune read() {
        while (at_ < text_.size()) step();
        closeBar(true);
        tune_.length = now_;
        if (upbeat_) {
            for (Note& note : tune_.notes) note.start -= upbeat_;
            tune_.length = (now_ - upbeat_ + bar_ - 1) / bar_ * bar_;
        }
        return std::move(tune_);
    }

private:
    [[noreturn]] void fail(const std::string& message) const {
        throw std::invalid_argument(fmt::format("bar {}: {}", barNumber_, message));
    }
    char peek() const { return at_ < text_.size() ? text_[at_] : '\0'; }
    bool take(char c) { return peek() == c ? (++at_, true) : false; }

    int number(int otherwise) {
        if (!std::isdigit(peek())) return otherwise;
        int value = 0;
        while (std::isdigit(peek())) value = value * 10 + (text_[at_++] - '0');
        return value;
    }

    void step() {
        const char c = peek();
        if (std::isspace(c) || c == '\\') {
            ++at_;
        } else if (c == '|') {
            while (take('|') || take(']') || take(':')) {}
            closeBar(text_.find_first_not_of(" \n", at_) == std::string_view::npos);
        } else if (c == '!') {
            const size_t end = text_.find('!', at_ + 1);
            if (end == std::string_view::npos) fail("a mark is not closed");
            const auto name = text_.substr(at_ + 1, end - at_ - 1);
            const auto found = kTileNames.find(name);
            if (found == kTileNames.end()) fail(fmt::format("there is no tile called '{}'", name));
            nextTile_ = found->second;
            at_ = end + 1;
        } else if (c == '(') {
            ++at_;
            if (std::isdigit(peek())) {
                tupletLeft_ = number(3);
            } else {
                slur_ = ++slurs_;
                slurTile_ = nextTile_ == Tile::Plain ? Tile::Slide : nextTile_;
                nextTile_ = Tile::Plain;
            }
        } else if (c == ')') {
            ++at_;
            slur_ = 0;
        } else if (c == '.') {
            ++at_;
            staccato_ = true;
        } else if (c == '-') {
            ++at_;
            tied_ = true;
        } else if (c == '>' || c == '<') {
            ++at_;
            breakRhythm(c == '>');
        } else {
            sound();
        }
    }

    void sound() {
        std::vector<int> pitches;
        if (take('[')) {
            while (!take(']')) pitches.push_back(pitch());
        } else if (take('z')) {
        } else {
            pitches.push_back(pitch());
        }
        Ticks length = lengthOf();
        if (nextHalved_ != 0) length = static_cast<Ticks>(length * nextHalved_);
        nextHalved_ = 0;
        if (tupletLeft_ > 0) {
            length = length * 2 / 3;
            --tupletLeft_;
        }
        last_ = tune_.notes.size();
        for (size_t i = 0; i < pitches.size(); ++i) add(pitches[i], length, i + 1 == pitches.size());
        lastLength_ = length;
        nextTile_ = Tile::Plain;
        tied_ = staccato_ = false;
        now_ += length;
    }

    void add(int pitch, Ticks length, bool top) {
        if (tied_) {
            for (auto note = tune_.notes.rbegin(); note != tune_.notes.rend(); ++note) {
                if (note->pitch != pitch || note->start + note->length != now_) continue;
                note->length += length;
                return;
            }
            fail("a tie leads to another note");
        }
        Note note;
        note.start = now_;
        note.length = length;
        note.pitch = pitch;
        note.tile = !top ? Tile::None : slur_ ? slurTile_ : nextTile_;
        note.slur = top ? slur_ : 0;
        if (staccato_) note.sounding = 0.45f;
        if (note.tile != Tile::Plain && note.tile != Tile::None) note.accent = 0.08f;
        tune_.notes.push_back(note);
    }

    int pitch() {
        int accidental = 0;
        bool marked = false;
        for (; peek() == '^' || peek() == '_' || peek() == '='; ++at_) {
            accidental += peek() == '^' ? 1 : peek() == '_' ? -1 : 0;
            marked = true;
        }
        const char c = peek();
        const char letter = static_cast<char>(std::toupper(c));
        if (letter < 'A' || letter > 'G') fail(fmt::format("'{}' is no note", c));
        ++at_;
        constexpr std::array kSemitones = {9, 11, 0, 2, 4, 5, 7};
        int pitch = 60 + kSemitones[letter - 'A'] + (std::islower(c) ? 12 : 0);
        for (; peek() == '\'' || peek() == ','; ++at_) pitch += peek() == '\'' ? 12 : -12;
        if (marked) inBar_[pitch] = accidental;
        const auto found = inBar_.find(pitch);
        return pitch + (found != inBar_.end() ? found->second : key_[letter - 'A']);
    }

    Ticks lengthOf() {
        Ticks length = unit_ * number(1);
        while (take('/')) length /= number(2);
        return length;
    }

    // a>b lends half of b to a
    void breakRhythm(bool longFirst) {
        const Ticks change = longFirst ? lastLength_ / 2 : -lastLength_ / 2;
        for (size_t i = last_; i < tune_.notes.size(); ++i) tune_.notes[i].length += change;
        now_ += change;
        nextHalved_ = longFirst ? 0.5f : 1.5f;
    }

    void closeBar(bool end) {
        const Ticks filled = now_ - barStart_;
        if (filled == 0) return;
        if (barNumber_ == 1 && filled < bar_ && !end) {
            upbeat_ = filled;
        } else if (filled != bar_ && !(end && upbeat_ && filled < bar_)) {
            fail(fmt::format("{} quarters in a bar of {}", static_cast<double>(filled) / kQuarter,
                             static_cast<double>(bar_) / kQuarter));
        }
        barStart_ = now_;
        ++barNumber_;
        inBar_.clear();
    }

    std::string_view text_;
    const Ticks unit_, bar_;
    std::array<int, 7> key_{};
    std::map<int, int> inBar_;
    Tune tune_;
    size_t at_ = 0, last_ = 0;
    Ticks now_ = 0, barStart_ = 0, upbeat_ = 0, lastLength_ = 0;
    int barNumber_ = 1, tupletLeft_ = 0, slur_ = 0, slurs_ = 0;
    float nextHalved_ = 0;
    Tile nextTile_ = Tile::Plain, slurTile_ = Tile::Slide;
    bool tied_ = false, staccato_ = false;
};

}  // namespace

Tune readTune(std::string_view abc, Ticks unit, Ticks bar, int sharps) { return Reader(abc, unit, bar, sharps).read(); }

}  // namespace songsmith
