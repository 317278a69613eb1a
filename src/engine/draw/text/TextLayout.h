#pragma once
#include "engine/draw/DrawList.h"
#include "engine/draw/text/TextStyle.h"

namespace engine {

struct Glyph;

// A text set in its room: what it measures, and four corners for each letter.
//
//     layout.Set("<b>7</b> songs", style, {600, 80}, pixelsPerUnit);
//     list.Quads({.texture = &layout.Sheet()}, layout.Corners());
class TextLayout {
public:
    // Does nothing when nothing changed. A side of 0 has no end. Letters are drawn with `density` pixels for a unit.
    void Set(const std::string& text, const TextStyle& style, Vec2 room, float density = 1);

    bool Shows(const std::string& text, const TextStyle& style, Vec2 room, float density) const;  // as set last

    Vec2 Size() const { return size_; }               // of all lines together
    float LetterSize() const { return letterSize_; }  // the style's, or what was found to fit
    int Lines() const { return lines_; }
    bool IsShortened() const { return isShortened_; }  // its end is three dots

    // From the lower left corner of the room (of the text where the room has no end), y up. Halos come first.
    std::span<const Vertex> Corners() const;
    std::size_t FirstLetter() const { return firstLetter_; }  // the corner at which halos end and letters begin
    // For each four corners the byte of the plain text that they show.
    const std::vector<std::uint32_t>& Bytes() const { return bytes_; }
    const Texture& Sheet() const;

    // What a text would take, in lines no longer than `width`; 0 has no end.
    static Vec2 Measure(const std::string& text, const TextStyle& style, float width = 0);

private:
    class Placing;
    void Build();
    void FindOnSheet() const;
    std::string text_;
    TextStyle style_;
    Vec2 room_{-1, -1}, size_{0};
    float density_ = 0, letterSize_ = 0;
    int lines_ = 0;
    bool isShortened_ = false;
    std::uint32_t lettersLife_ = 0;
    std::size_t firstLetter_ = 0;
    std::vector<std::shared_ptr<const Glyph>> shown_;  // one for each four corners
    mutable std::vector<Vertex> corners_;
    std::vector<std::uint32_t> bytes_;
    mutable std::uint32_t sheetLife_ = 0;
};

}  // namespace engine
