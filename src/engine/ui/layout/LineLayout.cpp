/*
 * Lines boxes up along one axis, which the derived class names through Along. Wish adds up the
 * children's wishes along the line and takes the largest across it. Divide works from the same
 * wishes, which Layouts keeps for the pass: it sums them first, then places the boxes one by one.
 */
#include "engine/ui/layout/LineLayout.h"

namespace engine {

LayoutWish LineLayout::Wish(int axis) const {
    const auto boxes = Boxes();
    LayoutWish all{0, 0, 0};
    for (const RectBox* box : boxes) {
        const LayoutWish one = TheLayouts().WishOf(*box, axis);
        if (axis == Along()) {
            all.least += one.least;
            all.preferred += one.preferred;
            all.share += one.share;
        } else {
            all.least = std::max(all.least, one.least);
            all.preferred = std::max(all.preferred, one.preferred);
            all.share = std::max(all.share, one.share);
        }
    }
    // The test for no boxes also keeps the unsigned size() - 1 from wrapping round.
    const float gaps = axis == Along() && !boxes.empty() ? gap * static_cast<float>(boxes.size() - 1) : 0;
    return {all.least + gaps + Padding(axis), all.preferred + gaps + Padding(axis), all.share};
}

void LineLayout::Divide(int axis, float room, std::vector<Slot>& slots) const {
    if (axis != Along()) {
        for (Slot& slot : slots) {
            const LayoutWish wish = TheLayouts().WishOf(*slot.box, axis);
            const bool grows = stretches || wish.share > 0;
            // A box that does not grow gets what it prefers, cut to the room but not below its
            // least, so it can stick out.
            slot.size = grows ? room : std::max(wish.least, std::min(wish.preferred, room));
            slot.at = (room - slot.size) * AlignOf(axis);
        }
        return;
    }
    const float count = static_cast<float>(slots.size());
    float least = 0, preferred = 0, shares = 0;
    for (const Slot& slot : slots) {
        const LayoutWish wish = TheLayouts().WishOf(*slot.box, axis);
        least += wish.least;
        preferred += wish.preferred;
        shares += wish.share;
    }
    const float free = room - gap * std::max(0.0f, count - 1);
    const float left = std::max(0.0f, free - preferred);
    // All boxes give way by the same fraction: with a least of 100, a preferred of 300 and 200
    // free it is 0.5, and each ends halfway between its two sizes. Equal sums would divide by 0.
    const float eased =  // between least and preferred
        preferred > least ? std::clamp((free - least) / (preferred - least), 0.0f, 1.0f) : 1;
    const bool grow = shares > 0;
    const float between = gap + (spreads && !grow && count > 1 ? left / (count - 1) : 0);
    // The boxes take up free, held between least and preferred. With 400 free and 300 preferred,
    // 100 is left to align; with less than the least the start can fall below 0.
    float at = grow                   ? 0
               : spreads && count > 1 ? 0
                                      : (free - std::min(preferred, std::max(free, least))) * AlignOf(axis);
    const auto place = [&](Slot& slot) {
        const LayoutWish wish = TheLayouts().WishOf(*slot.box, axis);
        // With 100 left and shares of 1 and 3, the boxes grow by 25 and 75.
        slot.size = wish.least + (wish.preferred - wish.least) * eased + (grow ? left * wish.share / shares : 0);
        slot.at = at;
        at += slot.size + between;
    };
    if (reversed) std::for_each(slots.rbegin(), slots.rend(), place);
    else std::for_each(slots.begin(), slots.end(), place);
}

}  // namespace engine
