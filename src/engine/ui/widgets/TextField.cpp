#include "engine/ui/widgets/TextField.h"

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

std::size_t Before(const std::string& text, std::size_t at) {  // the letter before
    if (at > 0) --at;
    while (at > 0 && (text[at] & 0xC0) == 0x80) --at;
    return at;
}
std::size_t After(const std::string& text, std::size_t at) {
    if (at < text.size()) ++at;
    while (at < text.size() && (text[at] & 0xC0) == 0x80) ++at;
    return at;
}

}  // namespace

TextField* TextField::WithKeyboard() { return focused->Get(); }

// ---------------------------------------------------------------- the text
bool TextField::Accepts(std::string_view text) const {
    if (longest > 0 && TextLength(text) > static_cast<std::size_t>(longest)) return false;
    if (kind != TextKind::Whole && kind != TextKind::Decimal) return true;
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
    at_ = std::min(at_, text_.size());
    Show();
    return true;
}
void TextField::SetText(std::string text) {
    const bool changes = Change(std::move(text));
    at_ = text_.size();
    Show();
    if (changes) changed(text_);
}
void TextField::SetTextSilently(std::string text) {
    Change(std::move(text));
    at_ = text_.size();
    Show();
}

void TextField::Type(std::string_view typed) {
    std::string text;
    for (const char c : typed) {
        if (static_cast<unsigned char>(c) >= ' ') text += c;
    }
    if (text.empty()) return;
    isFresh_ = false;
    std::string whole = marked_ ? "" : text_;
    const std::size_t at = marked_ ? 0 : at_;
    whole.insert(at, text);
    if (!Accepts(whole)) return;
    MarkAll(false);
    at_ = at + text.size();
    if (Change(std::move(whole))) changed(text_);
}
void TextField::Press(Key key) {
    std::string text = text_;
    const bool wasMarked = marked_;
    isFresh_ = false;
    MarkAll(false);
    if (wasMarked && (key == Key::Backspace || key == Key::Delete)) {
        at_ = 0;
        if (Change({})) changed(text_);
        return;
    }
    switch (key) {
        case Key::Left: at_ = Before(text, at_); break;
        case Key::Right: at_ = After(text, at_); break;
        case Key::Home: at_ = 0; break;
        case Key::End: at_ = text.size(); break;
        case Key::Backspace: {
            const std::size_t from = Before(text, at_);
            text.erase(from, at_ - from);
            at_ = from;
            break;
        }
        case Key::Delete: text.erase(at_, After(text, at_) - at_); break;
        default: return;
    }
    since_ = TheClock().unscaledTime;
    if (Change(std::move(text))) changed(text_);
    else Show();
}

// ---------------------------------------------------------------- the clipboard
void TextField::UseClipboard() {
    const Input& input = TheInput();
    const auto held = [&](Key a, Key b) { return input.Held(a) || input.Held(b); };
    if (!held(Key::LeftControl, Key::RightControl) && !held(Key::LeftCommand, Key::RightCommand)) return;
    if (input.Down(Key::A)) MarkAll(!text_.empty());
    if (input.Down(Key::C) && kind != TextKind::Password && !text_.empty()) SetClipboardText(text_);
    if (input.Typed(Key::V)) Type(ClipboardText());
}
// The caret becomes as wide as the text.
void TextField::MarkAll(bool on) {
    if (std::exchange(marked_, on) == on) return;
    if (caret) {
        if (auto* shown = caret->Owner().Get<Graphic>()) shown->color.a = on ? kMarkAlpha : 1;
    }
    at_ = text_.size();
    Show();
}

// ---------------------------------------------------------------- the keyboard
void TextField::Focus() {
    if (focused_ || !Usable()) return;
    if (TextField* other = WithKeyboard()) other->Unfocus();
    focused_ = isFresh_ = true;
    *focused = this;
    TheInput().SetTyping(true);
    at_ = text_.size();
    since_ = TheClock().unscaledTime;
    Show();
}
void TextField::Unfocus() {
    if (!std::exchange(focused_, false)) return;
    *focused = nullptr;
    TheInput().SetTyping(false);
    MarkAll(false);
    Show();
    ended(text_);
}
void TextField::OnDisabled() {
    Unfocus();
    Control::OnDisabled();
}

void TextField::OnPointerClick(const PointerEvent& event) {
    Focus();
    const bool marks = std::exchange(isFresh_, false) && kind == TextKind::Name && !text_.empty();
    MarkAll(marks);
    if (!focused_ || !label || marks) return;
    const float x = Canvas::PointOn(label->Owner(), event.current.screen).x - label->Box().Area().x;
    std::size_t nearest = 0;
    for (std::size_t at = 0;; at = After(text_, at)) {
        if (std::abs(PlaceOf(at) - x) < std::abs(PlaceOf(nearest) - x)) nearest = at;
        if (at == text_.size()) break;
    }
    at_ = nearest;
    Show();
}

void TextField::OnFrame() {
    if (!focused_) return;
    const Input& input = TheInput();
    for (const Touch& touch : input.Touches()) {  // one elsewhere
        const Vec2 local = Canvas::PointOn(Owner(), touch.position);
        if (touch.phase == TouchPhase::Began && !RectBox::Need(Owner()).Area().Contains(local)) return Unfocus();
    }
    UseClipboard();
    Type(input.Text());
    for (const Key key : {Key::Left, Key::Right, Key::Home, Key::End, Key::Backspace, Key::Delete}) {
        if (input.Typed(key)) Press(key);
    }
    if (input.Down(Key::Enter)) {
        const Ref<TextField> alive = this;
        submitted(text_);
        if (alive) Unfocus();
        return;
    }
    if (input.Down(kBackKey)) return Unfocus();
    if (caret) {
        const double blinks = std::floor((TheClock().unscaledTime - since_) / kBlink);
        caret->Owner().SetActive(marked_ || std::fmod(blinks, 2) == 0);
    }
}

// ---------------------------------------------------------------- what is seen
std::string TextField::Seen() const {
    if (kind != TextKind::Password) return text_;
    std::string dots;
    for (std::size_t at = 0; at < text_.size(); at = After(text_, at)) dots += "•";
    return dots;
}
std::size_t TextField::SeenAt(std::size_t at) const {
    if (kind != TextKind::Password) return at;
    std::size_t letters = 0;
    for (std::size_t i = 0; i < at; i = After(text_, i)) ++letters;
    return letters * std::string_view("•").size();
}
float TextField::PlaceOf(std::size_t at) const { return label->WidthOf(Seen().substr(0, SeenAt(at))); }

void TextField::Show() {
    if (hint) hint->Owner().SetActive(text_.empty());
    if (lit) lit->SetActive(focused_);
    if (label) {
        label->markup = label->wraps = false;
        label->text = Seen();
    }
    if (!caret) return;
    caret->Owner().SetActive(focused_);
    if (!label) return;
    // The text moves to the left when the caret would leave its room.
    const float place = PlaceOf(at_), room = label->Box().Parent() ? label->Box().Parent()->Width() : 0;
    label->Box().SetWidth(std::max(room, PlaceOf(text_.size()) + kCaretWidth));
    label->Box().SetAnchoredPosition({room > 0 ? -std::max(0.0f, place + kCaretWidth - room) : 0, 0});
    caret->SetAnchoredPosition({marked_ ? 0 : place, 0});
    caret->SetWidth(marked_ ? place : kCaretWidth);
}

}  // namespace engine
