#pragma once
#include "engine/base/Prelude.h"

namespace engine {

// A picture in ordinary memory: red, green, blue and straight alpha in a byte each, the top row first.
struct Pixels {
    int width = 0, height = 0;
    std::vector<std::uint8_t> rgba;

    Pixels() = default;
    Pixels(int w, int h) : width(w), height(h), rgba(static_cast<std::size_t>(w) * static_cast<std::size_t>(h) * 4) {}

    // PNG or JPEG. What cannot be read is absent, and the log says why; `name` is for that line.
    static std::optional<Pixels> Decode(std::span<const std::uint8_t> file, std::string_view name);
    static std::optional<Pixels> Load(const std::string& path);
    static std::optional<std::pair<int, int>> SizeOfPng(const std::string& path);  // from its first bytes alone
    std::vector<std::uint8_t> Png() const;
    bool SavePng(const std::string& path) const;

    std::uint8_t* At(int x, int y) { return rgba.data() + (static_cast<std::size_t>(y) * width + x) * 4; }
    const std::uint8_t* At(int x, int y) const { return const_cast<Pixels*>(this)->At(x, y); }
    Pixels Part(int x, int y, int w, int h) const;  // from the top left corner; what lies outside is clear
    Pixels Scaled(int w, int h) const;
};

}  // namespace engine
