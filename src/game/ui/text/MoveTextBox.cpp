/*
 * Scrolls a text that is too wide for its box by moving two equal copies, one behind the other, to
 * the left. Init measures and lays them out; OnLateFrame calls it again when HasChanged sees a
 * difference, and otherwise adds to travelled_, which Place turns into positions and fades. With
 * lines above 0, Init hands over to Stand, which wraps or shrinks the text instead. Two long
 * partners start each other's passes through isRun.
 */
#include "game/ui/text/MoveTextBox.h"

#include "engine/draw/Screen.h"
#include "engine/draw/text/Phrases.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "engine/ui/effects/Mask.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"

namespace game {
namespace {

constexpr float kFade = 28;  // of a scrolling text at the edges of its box

// The copies must look alike, as textB takes the place of textA at the end of a pass, and only
// textA is measured. Colour is left to SyncColorFromA.
void CopyLook(const engine::Label& from, engine::Label& to) {
    to.text = from.text;
    to.style = from.style;
    to.size = from.size;
    to.weight = from.weight;
    to.font = from.font;
    to.level = from.level;
    to.letterSpacing = from.letterSpacing;
    to.markup = from.markup;
    to.glow = from.glow;
    to.outline = from.outline;
}

// Japanese is written without spaces, so its phrases count as words. A text of one word has
// nowhere to wrap, and Stand lets it shrink.
bool HasSeveralWords(const std::string& text) {
    return text.find_first_of(" -") != std::string::npos || engine::JapanesePhrases(text).size() > 1;
}

// Where a person's last name begins. "(Sohn)" and "II" belong to the name before them.
std::size_t LastName(std::string_view name) {
    constexpr std::string_view kJapaneseDot = "・";
    if (const std::size_t dot = name.rfind(kJapaneseDot); dot != name.npos) return dot + kJapaneseDot.size();
    // Goes back word by word: in "Ann Lee II" the last word is all I, V and X, so the search moves
    // before it, finds "Lee" and returns 4. Empty words between spaces are skipped too.
    for (std::size_t end = name.size(); end > 0;) {
        const std::size_t space = name.rfind(' ', end - 1);
        if (space == name.npos) break;
        const std::string_view word = name.substr(space + 1, end - space - 1);
        if (!word.starts_with('(') && word.find_first_not_of("IVX") != word.npos) return space + 1;
        end = space;
    }
    return 0;
}

}  // namespace

void MoveTextBox::OnFirstFrame() {
    const DefaultConfig& config = ConfigManager::Instance().GameConfigsFrb().defaultConfig;
    speed = config.speedMoveText;
    if (timeDelayRunText == 0) timeDelayRunText = config.timeDelayRunText;
}

void MoveTextBox::SetText(std::string text) {
    if (!textA || (text == _currentText && text == textA->text)) return;
    textA->text = std::move(text);
    Init();
}

engine::Color MoveTextBox::Color() const { return textA ? textA->color : engine::Color(); }
void MoveTextBox::SetColor(engine::Color color) {
    if (textA) textA->color = color;
    SyncColorFromA();
}
void MoveTextBox::SyncColorFromA() {
    if (textA && textB) textB->color = textA->color;
}

void MoveTextBox::EachLerp(engine::FunctionRef<void(ITextColorLerp&)> act) const {
    for (const engine::Ref<engine::Label>& copy : {textA, textB}) {
        if (auto* lerp = copy ? copy->Owner().Get<ITextColorLerp>() : nullptr) act(*lerp);
    }
}
void MoveTextBox::AssignColorFrom(engine::Color color) {
    EachLerp([&](ITextColorLerp& lerp) { lerp.SetColorFrom(color); });
}
void MoveTextBox::AssignColorTo(engine::Color color) {
    EachLerp([&](ITextColorLerp& lerp) { lerp.SetColorTo(color); });
}
void MoveTextBox::ResetColor() {
    EachLerp([](ITextColorLerp& lerp) { lerp.ResetColors(); });
}

// Shows a text with `lines`: nothing scrolls, the box grows by a line, or the letters shrink.
void MoveTextBox::Stand() {
    engine::RectBox& box = engine::RectBox::Need(Owner());
    // Kept from the first call only: later calls count from these values, or the box would grow by
    // another line each time.
    if (lineHeight_ == 0) {
        lineHeight_ = box.Height();
        if (below) belowAt_ = below->AnchoredPosition().y;
        if (auto* mask = Owner().Get<engine::Mask>()) mask->SetEnabled(false);
    }
    _withParent = box.Width();
    if (isName && textA->Measure().x > _withParent) textA->text.erase(0, LastName(textA->text));
    const engine::Vec2 whole = textA->Measure();
    // With a box 40 high and a text 30 high that is too wide, the box becomes 70 and what is below
    // goes down by 30.
    const float step = whole.x > _withParent && lines > 1 && HasSeveralWords(textA->text) ? whole.y : 0;
    textA->wraps = step > 0;
    textA->fits = true;
    textA->Box().SetWidth(_withParent);
    box.SetHeight(lineHeight_ + step);
    if (below) below->SetAnchoredPosition({below->AnchoredPosition().x, belowAt_ - step});
    _currentText = textA->text;
    _withText = whole.x;
}

void MoveTextBox::Init() {
    if (!textA || !textB) return;
    if (lines > 0) return Stand();
    _currentText = textA->text;
    _withText = textA->Measure().x;
    _withParent = engine::RectBox::Need(Owner()).Width();
    _isLongChar = _withText > _withParent;
    CopyLook(*textA, *textB);
    SyncColorFromA();
    // At least as wide as the box, so that a short text can still be aligned in it.
    textA->Box().SetWidth(std::max(_withText, _withParent));
    textB->Box().SetWidth(_withText);
    textB->Owner().SetActive(_isLongChar);
    // A text that fits needs no clipping, and lists are full of those.
    if (auto* mask = Owner().Get<engine::Mask>()) mask->SetEnabled(_isLongChar);
    travelled_ = rested_ = reading_ = 0;
    isRun = _isLongChar;
    Place();
}

// Others may write to the label itself (a translation, a state), so it is watched; while it stands, only now and then.
bool MoveTextBox::HasChanged() {
    if (textA->text != _currentText || engine::RectBox::Need(Owner()).Width() != _withParent) return true;
    _pollTimer += engine::TheClock().delta;
    // Text and box width are compared at each call, but the label is measured only once per
    // interval; that finds a new size or font.
    if (_pollTimer < CHANGE_POLL_INTERVAL) return false;
    _pollTimer = 0;
    return textA->Measure().x != _withText;
}

void MoveTextBox::OnLateFrame() {
    if (!textA || !textB) return;
    if (HasChanged()) Init();
    if (!_isLongChar) return;
    SyncColorFromA();
    if (!isRun) return Rest(engine::TheClock().delta);
    // The wait counts only at the start of a pass. Speed is negative by default, so subtracting it
    // makes travelled_ grow.
    if (travelled_ == 0 && (reading_ += engine::TheClock().delta) < kReadingTime) return;
    reading_ = 0;
    travelled_ -= speed * engine::TheClock().delta;
    // With a text 300 wide and offset 90, a pass is 390 long: textB then stands where textA began,
    // so going back to 0 is not seen.
    if (travelled_ >= _withText + offset) {
        travelled_ = rested_ = 0;
        isRun = !isDelayToRun();
    }
    Place();
}

// The one that finishes first waits for its partner; then both rest until one has rested long
// enough and starts the two. Without a long, active partner the rest ends at once.
void MoveTextBox::Rest(float seconds) {
    if (isDelayToRun() && _partner->isRun) return;
    rested_ += seconds;
    if (isDelayToRun() && rested_ < timeDelayRunText) return;
    if (isDelayToRun()) _partner->isRun = true;
    isRun = true;
}

// By whole pixels of the window: between two of them the picture stays as it is, and need not be drawn.
void MoveTextBox::Place() const {
    const engine::Screen& screen = engine::TheScreen();
    const float seen = engine::Canvas::PixelsOf(Owner()) * screen.shown.width / screen.Size().x;
    const float moved = seen > 0 ? std::round(travelled_ * seen) / seen : travelled_;
    textA->Box().SetAnchoredPosition({Convert(-moved), 0});
    textB->Box().SetAnchoredPosition({Convert(_withText + offset - moved), 0});
    if (auto* mask = Owner().Get<engine::Mask>()) {
        // The first fade is 0 at both ends of a pass, so the jump back does not show: in a pass of
        // 390, a distance of 10 gives 10 and 370 gives 20.
        mask->fades = {std::clamp(std::min(moved, _withText + offset - moved), 0.0f, kFade), 0, kFade, 0};
    }
}

float MoveTextBox::Convert(float x) {
    // 1.3 is 13 tenths, which is odd, and becomes 1.4; 1.2 comes back as it is.
    const float tenths = std::round(x * 10);
    return std::fmod(tenths, 2.0f) == 0 ? x : (tenths + 1) / 10;
}

}  // namespace game
