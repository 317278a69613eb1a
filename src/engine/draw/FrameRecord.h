#pragma once
#include "engine/draw/DrawList.h"

namespace engine {

class Texture;

// What one frame tells the GPU, kept to find the part of the screen that differs in the next one.
class FrameRecord {
public:
    // One list, as a camera or the interface draws it.
    struct View {
        const Texture* target = nullptr;
        Mat4 toClip{1};
        Rect area;  // pixels of the target
        std::optional<Color> background;
        friend bool operator==(const View&, const View&) = default;
    };
    void Clear() { lists_.clear(); }
    void Add(const View& view, const DrawList& list);

    // In pixels of `screen`, and empty where nothing differs. None: all of it must be drawn, as a view, a mask or what
    // is drawn elsewhere has changed.
    std::optional<Rect> ChangedSince(const FrameRecord& before, const Texture* screen) const;

private:
    struct Part {              // a call
        std::size_t look = 0;  // a hash of all but its points
        std::uint32_t first = 0, last = 0;
        bool hasOnlyQuads = false, masks = false;
        std::optional<Rect> clip;
    };
    struct List {
        View view;
        std::vector<DrawList::Point> points;
        std::vector<Part> parts;
        bool Same(const Part& mine, const List& other, const Part& its) const;
        bool Same(std::uint32_t mine, const List& other, std::uint32_t its, std::uint32_t count) const;
    };
    class Area;
    static bool Compare(const List& before, const List& now, const Texture* screen, Area& changed);
    static void ComparePoints(const List& before, const Part& old, const List& now, const Part& part, Area& changed);
    std::vector<List> lists_;
};

}  // namespace engine
