#pragma once
#include "engine/input/Key.h"
#include "engine/ui/widgets/Control.h"

namespace engine {

class Label;
class RectBox;

enum class TextKind : std::uint8_t { Any, Whole, Decimal, Name, Password };
DESCRIBED_ENUM(TextKind, Any, Whole, Decimal, Name, Password)

// A line that the player writes. It has the keyboard from a tap on it until one elsewhere, Enter or the back key.
// Of a pasted text that is too long it takes what fits, but for numbers.
// With Control, A marks all of it, C copies and V pastes. The first tap into a Name marks all of it, too, as names are
// mostly replaced as a whole; the next one sets the caret.
class TextField final : public Control, public IPointerClick {
public:
    Ref<Label> label, hint;  // shows the text; is seen while there is none
    Ref<RectBox> caret;      // stands in the label's box
    Ref<Entity> lit;         // seen while it has the keyboard
    TextKind kind = TextKind::Any;
    int longest = 0;  // in UTF-16 units; 0: no end
    Event<const std::string&> changed;
    Event<const std::string&> submitted;  // with Enter
    Event<const std::string&> ended;      // the keyboard is gone, whatever the reason

    const std::string& Text() const { return text_; }
    void SetText(std::string text);  // tells, when it changes
    void SetTextSilently(std::string text);
    void Focus();
    void Unfocus();
    bool Focused() const { return focused_; }
    static TextField* WithKeyboard();

    TextField() { givesWay = false; }

protected:
    void OnCreated() override { Show(); }
    void OnDisabled() override;
    void OnPointerClick(const PointerEvent& event) override;
    void OnFrame() override;
    DESCRIBED(TextField, label, hint, caret, lit, kind, longest, changed, submitted, ended, (text_, "text"), Focus,
              Unfocus)

private:
    bool Change(std::string text);
    bool IsNumber(std::string_view text) const;
    std::size_t WhatFits(const std::string& text, std::size_t taken) const;
    void Type(std::string_view text);
    void Press(Key key);
    bool EndByBackKey();
    void UseClipboard();
    void MarkAll(bool on);
    std::string Seen(std::string text) const;  // dots for a password
    float WidthOf(std::string text) const;
    void Show();
    void TellCaret() const;
    std::string text_;
    std::string composed_;  // by an input method, at the caret; no part of the text yet
    std::size_t at_ = 0;    // the caret, in bytes
    bool focused_ = false;
    bool marked_ = false;  // all of the text is marked
    bool isFresh_ = true;  // neither tapped nor typed into since it got the keyboard
    double since_ = 0;     // the caret blinks from here on
};

}  // namespace engine
