#pragma once
#include "engine/draw/text/Markup.h"
#include "engine/draw/text/Phrases.h"
#include "engine/draw/text/TextStyle.h"

typedef struct _PangoLayout PangoLayout;

namespace engine {

class Sprite;

// Hands a text and its style to Pango, so that it can be measured and its letters placed. There is one layout for all:
// what was set stays until the next one is.
//
// Pango searches all fonts of the machine for every size of letters that it has not met, which takes several
// milliseconds. So it sets every text in letters of one size, and what it answers is scaled.
class TextSetting {
public:
    // `density` is in pixels for a length of the style.
    TextSetting(const std::string& text, const TextStyle& style, float density);
    void SetSize(float letterSize);
    void SetRoom(Vec2 room);    // what does not fit is wrapped and perhaps shortened
    void Balance();             // makes the lines of a centred text about equally long, so that none is a lonely word
    float FindSize(Vec2 room);  // the largest with which all fits
    Vec2 Measure() const;
    const TextPiece& PieceAt(std::size_t byte) const;
    PangoLayout& Layout() const { return layout_; }
    float Shrink() const { return density_ / scale_; }  // pixels that are shown for one of the layout
    int Indent() const { return indent_; }              // of all lines, in Pango's units

    static const Sprite* PictureNamed(const std::string& name);  // of <sprite name=...>

private:
    void SetWidth(float width);
    bool BreaksWords() const;
    MarkedText marked_;
    std::vector<TextPhrase> phrases_;  // in which no line ends
    PangoLayout& layout_;
    const TextStyle& style_;
    int indent_ = 0;
    float density_, scale_ = 1;  // the latter in pixels of the layout for a length of the style
};

}  // namespace engine
