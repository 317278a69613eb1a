/*
 * Looks through the active world for texts and pictures that a player would see spoiled, and
 * returns a sentence for each. For labels, corners of letters become a rectangle on the screen,
 * which the screen's edge and the masks around the label then cut down; from that follow both
 * which texts can be seen and which are cut. The labels seen are then compared in pairs, by their
 * order in the tree and by what they cover. Nothing is kept between calls, so each answer holds
 * for the moment it was asked.
 */
#include "engine/host/ScreenCheck.h"

#include <fmt/format.h>

#include "engine/draw/Screen.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/TextRenderer.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/effects/Mask.h"
#include "engine/ui/widgets/ScrollView.h"

namespace engine {
namespace {

// Compared with the colour's alpha times that of the groups around it, where there is a canvas:
// 0.2 in a group at 0.2 gives 0.04 and counts as invisible.
constexpr float kLeastAlpha = 0.05f;
constexpr float kSlack = 3;           // pixels that rounding may cost
constexpr float kCoveredPart = 0.3f;  // of a line's height: less of a text may be hidden
constexpr float kSolid = 0.5f;        // alpha: whatever is fainter hides no text
constexpr float kLineSpace = 0.4f;    // of the letter size: a line's empty space above and below may stick out

// Takes two opposite corners in any order, so the size stays positive even where a conversion to
// screen places turns an axis round.
Rect Between(Vec2 a, Vec2 b) {
    const Vec2 low = glm::min(a, b), size = glm::abs(a - b);
    return {low.x, low.y, size.x, size.y};
}
// Rectangles that merely share an edge do not overlap.
bool Overlap(const Rect& a, const Rect& b) {
    return a.x < b.Right() && b.x < a.Right() && a.y < b.Top() && b.y < a.Top();
}
// The slack applies to each side by itself: an inner rectangle may stick out by 3 pixels left and
// 3 right and still count as held.
bool Holds(const Rect& outer, const Rect& inner) {
    return inner.x >= outer.x - kSlack && inner.Right() <= outer.Right() + kSlack && inner.y >= outer.y - kSlack &&
           inner.Top() <= outer.Top() + kSlack;
}
// Without a common part the size is zero, never negative, so callers can compare width and height
// directly.
Rect Common(const Rect& a, const Rect& b) {
    const Vec2 low(std::max(a.x, b.x), std::max(a.y, b.y));
    return {low.x, low.y, std::max(0.0f, std::min(a.Right(), b.Right()) - low.x),
            std::max(0.0f, std::min(a.Top(), b.Top()) - low.y)};
}
// Converts only two opposite corners, which is enough for a box whose sides stay parallel to those
// of the screen.
Rect OnScreen(const Canvas& canvas, const Entity& object, const Rect& local) {
    return Between(canvas.ToScreen(object.ToWorld({local.x, local.y, 0})),
                   canvas.ToScreen(object.ToWorld({local.Right(), local.Top(), 0})));
}

// What the masks around an object leave over of a place.
Rect Unmasked(const Canvas& canvas, const Entity& object, Rect place) {
    // Starts at the parent, so a mask on the object itself does not cut it. Nested masks each take
    // their share; inactive and inverted ones take nothing.
    for (const Entity* above = object.Parent(); above; above = above->Parent()) {
        const Mask* mask = above->Get<Mask>();
        if (!mask || !mask->Active() || mask->inverted) continue;
        place = Common(place, OnScreen(canvas, *above, RectBox::Need(*above).Area()));
    }
    return place;
}

// Where a label's letters are, and what stands between them and the player.
struct Sight {
    bool drawn = false;  // neither transparent nor shrunk to nothing
    bool seen = false;   // at least in part
    bool masked = false, cutByMask = false, offScreen = false;
    bool moves = false;    // it scrolls, or belongs to the world
    bool marquee = false;  // a single line that runs behind a mask of its own
    Rect shown;            // the part of the ink that masks leave over
};

Rect InkOf(const Label& label) {
    const TextLayout& letters = label.Letters();
    // Starts inside out, so the first corner sets both ends. If there is no letter, low stays
    // above high and the result is an empty rectangle, which SightOf then treats as not drawn.
    Vec2 low(INFINITY), high(-INFINITY);
    for (const Vertex& corner : letters.Corners().subspan(letters.FirstLetter())) {
        low = glm::min(low, Vec2(corner.at));
        high = glm::max(high, Vec2(corner.at));
    }
    const Rect box = label.Box().Area();
    // Corners count from the corner of the label's box, so adding that gives places in the
    // object's own space, as OnScreen expects.
    return low.x <= high.x ? Between(low + Vec2(box.x, box.y), high + Vec2(box.x, box.y)) : Rect{};
}

Sight SightOf(const Label& label) {
    const Entity& object = label.Owner();
    const Canvas* canvas = Canvas::Of(object);
    Sight sight;
    // Everything stays false here, so such a label is neither seen nor at fault.
    if (!label.Active() || !canvas || !canvas->Active() || label.text.empty()) return sight;
    const Rect ink = OnScreen(*canvas, object, InkOf(label));
    sight.drawn = label.color.a * CanvasGroup::AlphaOf(object) > kLeastAlpha && std::min(ink.width, ink.height) > 1;
    const Rect screen = Between(Vec2(0), TheScreen().Size());
    sight.seen = sight.drawn && Overlap(screen, ink);
    sight.shown = Unmasked(*canvas, object, Common(screen, ink));
    // True as soon as the ink passes an edge by more than the slack, not only when all of it is
    // outside.
    sight.offScreen = !Holds(screen, ink);
    int depth = 0;
    for (const Entity* above = object.Parent(); above; above = above->Parent(), ++depth) {
        const Canvas* outer = above->Get<Canvas>();
        sight.moves |= above->Get<ScrollView>() || (outer && outer->mode == CanvasMode::World);
        const Mask* mask = above->Get<Mask>();
        if (!mask || !mask->Active() || mask->inverted) continue;
        const Rect frame = OnScreen(*canvas, *above, RectBox::Need(*above).Area());
        sight.masked = true;
        // Only a mask on the parent or the grandparent counts, at depth 0 or 1. The depth grows in
        // the loop's head, so objects skipped by the continue are counted, too.
        sight.marquee |= depth < 2 && !label.wraps;
        sight.seen &= Overlap(frame, ink);
        // Ink wholly outside the frame is hidden, which the line before records; only ink partly
        // inside is cut.
        sight.cutByMask |= Overlap(frame, ink) && !Holds(frame, ink);
    }
    return sight;
}

bool IsSeen(const Graphic& graphic) {
    const Entity& object = graphic.Owner();
    const Canvas* canvas = Canvas::Of(object);
    if (!graphic.Active() || !canvas || !canvas->Active()) return false;
    const Rect screen = Between(Vec2(0), TheScreen().Size());
    const Rect shown = Unmasked(*canvas, object, Common(screen, OnScreen(*canvas, object, graphic.Box().Area())));
    return graphic.color.a * CanvasGroup::AlphaOf(object) > kLeastAlpha && std::min(shown.width, shown.height) > 1;
}

bool FitsItsBox(const Label& label) {
    if (label.Letters().IsShortened()) return false;
    // Measures the text again at the letter size it really got, with fitting and shortening off,
    // to learn how much room the whole text needs.
    TextStyle whole = label.Look();
    whole.size = label.Letters().LetterSize();
    whole.fits = whole.shortens = false;
    const Vec2 box = label.Box().Size();
    const Vec2 size = TextLayout::Measure(label.text, whole, label.wraps ? box.x + kSlack : 0);
    // With letters of size 30 in a box 40 high, the text may be up to 52 high, as 30 * 0.4 = 12 is
    // allowed on top.
    return size.x <= box.x + 2 * kSlack && size.y <= box.y + whole.size * kLineSpace;
}

// Returns null for a label without fault. The order matters: a label entirely off the screen is
// not seen, so that test must come before the one for seen. Labels that scroll, belong to the
// world or sit behind a mask may leave the screen.
const char* FaultOf(const Label& label) {
    const Sight sight = SightOf(label);
    if (!sight.drawn || sight.marquee) return nullptr;
    if (sight.offScreen && !sight.moves && !sight.masked) return "is off the screen";
    if (!sight.seen) return nullptr;
    if (sight.cutByMask && !sight.moves) return "is cut by a mask";
    // A label that may shorten its text is allowed to do so, hence no fault.
    if (label.shortens || FitsItsBox(label)) return nullptr;
    return label.fits ? "is cut, even at its smallest size" : "is larger than its box";
}

std::string PathOf(const Entity& object) {
    return object.Parent() ? PathOf(*object.Parent()) + "/" + object.name : object.name;
}

// The topmost canvas around an object. The object must have one, as there is no check for null;
// LabelFaults asks only for labels that SightOf found seen, which implies a canvas.
const Canvas* ViewOf(const Entity& object) {
    const Canvas* view = Canvas::Of(object);
    while (!view->IsRoot()) view = Canvas::Of(*view->Owner().Parent());
    return view;
}

struct SeenLabel {
    const Label* label;
    const Canvas* view;
    Rect shown;
};

// An object also counts as below itself.
bool IsBelow(const Entity& object, const Entity& above) {
    const Entity* e = &object;
    while (e && e != &above) e = e->Parent();
    return e;
}

// The two neighbours that hold one object each. Neither object holds the other.
std::pair<const Entity*, const Entity*> Fork(const Entity& a, const Entity& b) {
    // For Root/Panel/Title and Root/List/Row/Name this gives Panel and List: the first climbs
    // until its parent holds the other object, the second until both have the same parent. Without
    // a common ancestor the climb would run past the root, so callers must first make sure that
    // both are in one view.
    const Entity *ofA = &a, *ofB = &b;
    while (!IsBelow(b, *ofA->Parent())) ofA = ofA->Parent();
    while (ofB->Parent() != ofA->Parent()) ofB = ofB->Parent();
    return {ofA, ofB};
}

// Within one view. Popups and screens fill the screen, or have a canvas of their own, and may cover what is below them.
// A bar or a panel may cover what scrolls below it.
bool IsAbove(const SeenLabel& text, const SeenLabel& other) {
    const Entity &above = text.label->Owner(), &below = other.label->Owner();
    if (text.view != other.view || IsBelow(above, below) || IsBelow(below, above)) return false;
    const auto [ofText, ofOther] = Fork(above, below);
    // Of two siblings the later one lies on top, so only a text in the later branch can cover the
    // other.
    if (ofText->SiblingIndex() <= ofOther->SiblingIndex()) return false;
    // Goes from the lower text up to and including its branch at the fork; a scroll view above the
    // fork holds both texts and excuses nothing.
    for (const Entity* e = &below; e != ofOther->Parent(); e = e->Parent()) {
        if (e->Get<ScrollView>()) return false;
    }
    const RectBox* box = RectBox::Of(*ofText);
    // A branch that fills the screen is taken for a popup or a screen, which may cover what it
    // likes.
    return !box || !Holds(OnScreen(*text.view, *ofText, box->Area()), Between(Vec2(0), TheScreen().Size()));
}

// The picture that a text stands on, unless another one stands on it, too.
const Image* PlateOf(const SeenLabel& text, const SeenLabel& other) {
    const Entity* plate = &text.label->Owner();
    // The nearest picture decides, beginning with the label's own object. If it is inactive or too
    // faint, the search does not go on to one further up.
    while (!plate->Get<Image>()) {
        plate = plate->Parent();
        if (!plate || IsBelow(other.label->Owner(), *plate)) return nullptr;
    }
    const Image* image = plate->Get<Image>();
    const bool isSolid = image->Active() && image->color.a * CanvasGroup::AlphaOf(*plate) > kSolid;
    return isSolid ? image : nullptr;
}
Rect PlaceOf(const Image& plate, const Canvas& view) {
    return Unmasked(view, plate.Owner(), OnScreen(view, plate.Owner(), plate.Box().Area()));
}

bool Hides(const SeenLabel& text, const SeenLabel& other) {   // letters may touch
    if (text.label->text == other.label->text) return false;  // a button in two looks, one over the other
    const Image *plate = PlateOf(text, other), *below = PlateOf(other, text);
    // A solid plate hides with its whole area, a text without one only with its letters.
    const Rect cover = plate ? PlaceOf(*plate, *text.view) : text.shown;
    if (plate && below && Holds(cover, PlaceOf(*below, *other.view))) return false;  // a card over a whole card
    const Rect common = Common(cover, other.shown);
    // Width and height are both held against the height of the lower text: if 40 pixels of it
    // show, the common part must be more than 12 wide and more than 12 high.
    const float least = kCoveredPart * other.shown.height;
    return common.width > least && common.height > least;
}

void AddCoveredTexts(const std::vector<SeenLabel>& seen, std::vector<std::string>& faults) {
    for (const SeenLabel& text : seen) {
        // Each pair comes up in both orders, but IsAbove can hold for only one of them, so no pair
        // is reported twice.
        for (const SeenLabel& other : seen) {
            if (&text == &other || !IsAbove(text, other) || !Hides(text, other)) continue;
            faults.push_back(fmt::format("{} \"{}\" lies over {} \"{}\"", PathOf(text.label->Owner()), text.label->text,
                                         PathOf(other.label->Owner()), other.label->text));
        }
    }
}

}  // namespace

std::vector<std::string> PictureFaults() {
    std::vector<std::string> faults;
    const auto add = [&](const Graphic& graphic, const auto& picture) {
        // A slot of 0 means that no picture was set, which is no fault. Lost is one that was set
        // but no longer leads to a picture.
        const bool isLost = picture.Raw().slot != 0 && !graphic.Picture();
        if (isLost && IsSeen(graphic)) faults.push_back(PathOf(graphic.Owner()) + " has lost its picture");
    };
    for (const Image* image : TheWorld().FindAll<Image>()) add(*image, image->sprite);
    for (const RawImage* image : TheWorld().FindAll<RawImage>()) add(*image, image->texture);
    for (const SpriteRenderer* renderer : TheWorld().FindAll<SpriteRenderer>()) {
        const bool isLost = renderer->sprite.Raw().slot != 0 && !renderer->sprite;
        // No canvas is involved here, so neither the screen's edge nor masks are considered: an
        // active sprite is reported wherever it stands.
        if (isLost && renderer->Active() && renderer->color.a > kLeastAlpha)
            faults.push_back(PathOf(renderer->Owner()) + " has lost its picture");
    }
    return faults;
}

std::vector<std::string> TextsSeen() {
    std::vector<std::string> texts;
    for (const Label* label : TheWorld().FindAll<Label>()) {
        // A label that is only partly visible counts with its whole text.
        if (SightOf(*label).seen) texts.push_back(label->text);
    }
    for (const TextRenderer* renderer : TheWorld().FindAll<TextRenderer>()) {
        // Texts of this kind count whenever they are active, wherever they are.
        if (renderer->Active()) texts.push_back(renderer->text);
    }
    return texts;
}

std::vector<std::string> LabelFaults() {
    std::vector<std::string> faults;
    std::vector<SeenLabel> seen;
    for (const Label* label : TheWorld().FindAll<Label>()) {
        if (const Sight sight = SightOf(*label); sight.seen) {
            seen.push_back({label, ViewOf(label->Owner()), sight.shown});
        }
        // Asked for unseen labels as well, since one that lies wholly off the screen is a fault,
        // too.
        const char* fault = FaultOf(*label);
        if (!fault) continue;
        const Vec2 box = label->Box().Size(), text = label->TextSize();
        faults.push_back(fmt::format("{} \"{}\" {} (text {:.0f} x {:.0f}, box {:.0f} x {:.0f})", PathOf(label->Owner()),
                                     label->text, fault, text.x, text.y, box.x, box.y));
    }
    // Must follow the loop, as a label can be covered by one that is found later.
    AddCoveredTexts(seen, faults);
    return faults;
}

}  // namespace engine
