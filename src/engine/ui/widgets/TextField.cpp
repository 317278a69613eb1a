/*
 * Edits one line of UTF-8 text and draws it with a caret. While the field has the keyboard,
 * OnFrame passes what was typed to UseClipboard, Type and Press. They work on a copy, place `at_`
 * and hand the copy to Change, which stores it and calls Show; only then is `changed` raised.
 * `focused` names the one field that has the keyboard, so Focus first ends the other.
 */
#include "engine/ui/widgets/TextField.h"

#include "engine/base/text/Characters.h"
#include "engine/base/text/Text.h"
#include "engine/input/Clipboard.h"
#include "engine/input/Input.h"
#include "engine/time/Clock.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Label.h"

namespace engine {
namespace {

constexpr double kBlink = 0.5;
constexpr float kCaretWidth = 4, kMarkAlpha = 0.35f;

PerRun<Ref<TextField>> focused;

// Pasted lines become one: what separated two words is a space.
std::string OneLine(std::string_view text) {
    std::string line;
    bool isBetween = false;
    for (const char c : text) {
        // The cast matters for UTF-8: where char is signed, bytes from 128 up would be negative
        // and count as line breaks.
        const bool isSeen = static_cast<unsigned char>(c) >= ' ';
        // The space waits for the next visible character: "a\r\nb" becomes "a b", "a \nb" gets no
        // second space, and a break at the end leaves nothing.
        if (isSeen && isBetween && c != ' ' && !line.empty() && line.back() != ' ') line += ' ';
        isBetween = !isSeen;
        if (isSeen) line += c;
    }
    return line;
}

}  // namespace

TextField* TextField::WithKeyboard() { return focused->Get(); }

// ---------------------------------------------------------------- the text
bool TextField::IsNumber(std::string_view text) const {
    // Judges a number that is still being written, so "", "-" and "." pass. "1.2.3" fails at its
    // second point.
    std::size_t points = 0;
    for (std::size_t i = 0; i < text.size(); ++i) {
        const char c = text[i];
        if (c == '-' && i == 0) continue;
        if (c == '.' && kind == TextKind::Decimal && ++points == 1) continue;
        if (c < '0' || c > '9') return false;
    }
    return true;
}
bool TextField::Change(std::string text) {
    if (text == text_) return false;
    text_ = std::move(text);
    // A shorter text may end before the old caret, and substr in Show throws for a place beyond
    // the end. The callers that want another place set it themselves.
    at_ = std::min(at_, text_.size());
    Show();
    return true;
}
void TextField::SetText(std::string text) {
    const bool changes = Change(std::move(text));
    at_ = text_.size();
    // Change has shown the caret at its old place, or nothing at all if the text was the same.
    Show();
    if (changes) changed(text_);
}
void TextField::SetTextSilently(std::string text) {
    Change(std::move(text));
    at_ = text_.size();
    Show();
}

// Puts text in at the caret or in place of the marked text. The result is built aside, so input
// that is refused leaves the text, the caret and the mark as they were.
void TextField::Type(std::string_view typed) {
    std::string text = OneLine(typed);
    if (text.empty()) return;
    isFresh_ = false;
    std::string whole = marked_ ? "" : text_;
    const std::size_t at = marked_ ? 0 : at_;
    const bool isNumeric = kind == TextKind::Whole || kind == TextKind::Decimal;
    if (const std::size_t fits = WhatFits(text, TextLength(whole)); fits < text.size()) {
        // A number is refused rather than cut, as the rest would be another number: with `longest`
        // 3, "1234" would turn into 123.
        if (isNumeric || fits == 0) return;
        text.resize(fits);
    }
    whole.insert(at, text);
    if (isNumeric && !IsNumber(whole)) return;
    // Before the caret is set, since taking the mark away moves it to the end of the old text.
    MarkAll(false);
    at_ = at + text.size();
    if (Change(std::move(whole))) changed(text_);
}
// How many bytes of it, in whole characters, beside so much other text.
std::size_t TextField::WhatFits(const std::string& text, std::size_t taken) const {
    if (longest <= 0 || taken + TextLength(text) <= static_cast<std::size_t>(longest)) return text.size();
    std::size_t fits = 0;
    // Counts UTF-16 units but returns bytes. With `longest` 3 and nothing taken, "a😀b" gives 5:
    // the letter is one unit and one byte, the emoji two units and four bytes, and the "b" would
    // be the fourth unit.
    for (std::size_t end; (end = CharacterAfter(text, fits)) > fits; fits = end) {
        taken += TextLength(std::string_view(text).substr(fits, end - fits));
        if (taken > static_cast<std::size_t>(longest)) break;
    }
    return fits;
}
void TextField::Press(Key key) {
    std::string text = text_;
    const bool wasMarked = marked_;
    isFresh_ = false;
    // If all was marked the caret is now at the end, and the arrow keys start from there.
    MarkAll(false);
    if (wasMarked && (key == Key::Backspace || key == Key::Delete)) {
        at_ = 0;
        if (Change({})) changed(text_);
        return;
    }
    switch (key) {
        case Key::Left: at_ = CharacterBefore(text, at_); break;
        case Key::Right: at_ = CharacterAfter(text, at_); break;
        case Key::Home: at_ = 0; break;
        case Key::End: at_ = text.size(); break;
        case Key::Backspace: {
            const std::size_t from = CharacterBefore(text, at_);
            // Removes a whole character, not a byte: in "aé" with the caret at 3, `from` is 1 and
            // two bytes go.
            text.erase(from, at_ - from);
            at_ = from;
            break;
        }
        case Key::Delete: text.erase(at_, CharacterAfter(text, at_) - at_); break;
        default: return;
    }
    // Starts the blinking anew, so that the caret is visible right after a key.
    since_ = TheClock().unscaledTime;
    // A key that only moves the caret leaves the text equal, and Change then shows nothing.
    if (Change(std::move(text))) changed(text_);
    else Show();
}

// ---------------------------------------------------------------- the clipboard
void TextField::UseClipboard() {
    const Input& input = TheInput();
    const auto held = [&](Key a, Key b) { return input.Held(a) || input.Held(b); };
    if (!held(Key::LeftControl, Key::RightControl) && !held(Key::LeftCommand, Key::RightCommand)) return;
    if (input.Down(Key::A)) MarkAll(!text_.empty());
    // Copies the whole text, marked or not. A password never gets to the clipboard from here.
    if (input.Down(Key::C) && kind != TextKind::Password && !text_.empty()) SetClipboardText(text_);
    if (input.Typed(Key::V)) Type(ClipboardText());
}
// The caret becomes as wide as the text.
void TextField::MarkAll(bool on) {
    // Without a change the caret must stay: Press and OnPointerClick call this each time, marked
    // or not.
    if (std::exchange(marked_, on) == on) return;
    at_ = text_.size();
    Show();
}

// ---------------------------------------------------------------- the keyboard
void TextField::Focus() {
    if (focused_ || !Usable()) return;
    // Before `focused` is set, because Unfocus empties it. The other field's `ended` is thus
    // raised before this one has the keyboard.
    if (TextField* other = WithKeyboard()) other->Unfocus();
    focused_ = isFresh_ = true;
    *focused = this;
    TheInput().SetTyping(true);
    TheInput().AnswerBackKey({this, &TextField::EndByBackKey});
    at_ = text_.size();
    since_ = TheClock().unscaledTime;
    Show();
}
void TextField::Unfocus() {
    // Lets `ended` come once for each time the field had the keyboard, even if a handler or
    // OnDisabled calls this again.
    if (!std::exchange(focused_, false)) return;
    *focused = nullptr;
    TheInput().SetTyping(false);
    composed_.clear();
    MarkAll(false);
    Show();
    ended(text_);
}
bool TextField::EndByBackKey() {
    const bool hadKeyboard = focused_;
    Unfocus();
    return hadKeyboard;
}
void TextField::OnDisabled() {
    Unfocus();
    Control::OnDisabled();
}

void TextField::OnPointerClick(const PointerEvent& event) {
    Focus();
    // What is being composed stands at the caret, so a tap must not move it meanwhile.
    if (!composed_.empty()) return;
    // The exchange comes first, so a tap uses up the freshness for each kind of text, not just for
    // names.
    const bool marks = std::exchange(isFresh_, false) && kind == TextKind::Name && !text_.empty();
    MarkAll(marks);
    if (!focused_ || !label || marks) return;
    const float x = Canvas::PointOn(label->Owner(), event.current.screen).x - label->Box().Area().x;
    std::size_t nearest = 0;
    float least = std::numeric_limits<float>::max();
    // Measures the text up to each character and takes the nearest edge. With edges at 0, 10 and
    // 22, a tap at 14 sets the caret after the first character. The end is measured before the
    // loop stops.
    for (std::size_t at = 0;; at = CharacterAfter(text_, at)) {
        if (const float off = std::abs(WidthOf(text_.substr(0, at)) - x); off < least) nearest = at, least = off;
        if (at == text_.size()) break;
    }
    at_ = nearest;
    Show();
}

void TextField::OnFrame() {
    if (!focused_) return;
    const Input& input = TheInput();
    for (const Touch& touch : input.Touches()) {  // a tap elsewhere takes the keyboard away
        const Vec2 local = Canvas::PointOn(Owner(), touch.position);
        // Only where a touch begins counts; a finger that slides out of the box does not end the
        // writing.
        if (touch.phase == TouchPhase::Began && !RectBox::Need(Owner()).Area().Contains(local)) return Unfocus();
    }
    UseClipboard();
    // Without typed text this returns before it touches `isFresh_`.
    Type(input.Text());
    for (const Key key : {Key::Left, Key::Right, Key::Home, Key::End, Key::Backspace, Key::Delete}) {
        if (input.Typed(key)) Press(key);
    }
    if (input.Down(Key::Enter)) {
        // A handler may destroy the field; `alive` is then empty and no member is used any more.
        const Ref<TextField> alive = this;
        submitted(text_);
        if (alive) Unfocus();
        return;
    }
    if (composed_ != input.Composing()) {
        composed_ = input.Composing();
        Show();
    }
    if (caret) {
        // Counts half seconds and shows the caret in the even ones: after 0.7 s the count is 1 and
        // it is hidden, after 1.2 s it is 2 and it is back. A mark or composed text does not
        // blink.
        const double blinks = std::floor((TheClock().unscaledTime - since_) / kBlink);
        caret->Owner().SetActive(marked_ || !composed_.empty() || std::fmod(blinks, 2) == 0);
        TellCaret();
    }
}
void TextField::TellCaret() const {
    const Canvas* canvas = Canvas::Of(caret->Owner());
    if (!canvas) return;
    const Rect area = caret->WorldArea();
    const Vec2 low = canvas->ToScreen({area.x, area.y, 0}), high = canvas->ToScreen({area.Right(), area.Top(), 0});
    TheInput().caret = {low.x, low.y, high.x - low.x, high.y - low.y};
}

// ---------------------------------------------------------------- what is seen
std::string TextField::Seen(std::string text) const {
    if (kind != TextKind::Password) return text;
    std::string dots;
    for (std::size_t at = 0; at < text.size(); at = CharacterAfter(text, at)) dots += "•";
    return dots;
}
// Measures the dots for a password, so that the caret stands between them. Needs `label`.
float TextField::WidthOf(std::string text) const { return label->WidthOf(Seen(std::move(text))); }

void TextField::Show() {
    // What the caret covers: nothing, all that is marked, or what is being composed, which takes the place of that.
    const std::string before = marked_ ? "" : text_.substr(0, at_), after = marked_ ? "" : text_.substr(at_);
    // With "ab" before the caret, "cd" after it and "x" composed, "abxcd" is seen. If all is
    // marked, "x" alone is seen, though `text_` still holds the old text.
    const std::string& covered = marked_ && composed_.empty() ? text_ : composed_;
    const std::string whole = before + covered + after;
    if (hint) hint->Owner().SetActive(whole.empty());
    if (lit) lit->SetActive(focused_);
    if (label) {
        label->markup = label->wraps = false;
        label->text = Seen(whole);
    }
    if (!caret) return;
    caret->Owner().SetActive(focused_);
    if (auto* shown = caret->Owner().Get<Graphic>()) shown->color.a = covered.empty() ? 1 : kMarkAlpha;
    if (!label) return;
    // The text moves to the left when the caret would leave its room.
    const float from = WidthOf(before), to = WidthOf(before + covered);
    const float room = label->Box().Parent() ? label->Box().Parent()->Width() : 0;
    label->Box().SetWidth(std::max(room, WidthOf(whole) + kCaretWidth));
    // With room for 100, a caret of 4 and 120 of text before it, the label moves by -24 and the
    // caret ends at the right edge.
    label->Box().SetAnchoredPosition({room > 0 ? -std::max(0.0f, to + kCaretWidth - room) : 0, 0});
    caret->SetAnchoredPosition({from, 0});
    caret->SetWidth(covered.empty() ? kCaretWidth : to - from);
}

}  // namespace engine
