#include "engine/draw/gpu/TexturePlaces.h"

#include <epoxy/gl.h>

#include "engine/draw/Texture.h"
#include "engine/draw/TextureFile.h"
#include "engine/draw/gpu/Levels.h"
#include "engine/time/BusyTime.h"
#include "engine/time/LongFrames.h"

namespace engine {
namespace {

constexpr int kPageSide = 2048;
constexpr int kLargestOnPage = 1100 * 560;  // pixels; larger ones would fill pages alone
constexpr int kLevels = 3;                  // pages can be shown down to a quarter of their size
constexpr int kAlign = 1 << (kLevels - 1);
constexpr int kEdge = kAlign;  // the edge of a picture goes on around it, so that no neighbour shines in
constexpr int kLevelsAlone = 7;
constexpr int kStrip = 1 << (kLevelsAlone - 1);  // rows that still make one in the smallest level
constexpr int kPixelsAFrame = 300'000;           // brought beforehand: a millisecond,
constexpr double kMillisecondsAFrame = 1.5;      // or at least not much longer on a slow machine
constexpr float kSmall = 0.55f;                  // shown at this scale, a picture's second level is the one drawn

// For what no worker has made ready. It is kept: the first touch of new memory takes as long as what is done with it.
PerRun<Levels> levels;

unsigned NewPicture(int width, int height, int levels, int skipped = 0) {
    levels -= skipped;
    width = std::max(1, width >> skipped);
    height = std::max(1, height >> skipped);
    const Timed timed(Timed::kPainting);
    unsigned picture = 0;
    glGenTextures(1, &picture);
    glBindTexture(GL_TEXTURE_2D, picture);
    glTexStorage2D(GL_TEXTURE_2D, levels, GL_RGBA8, width, height);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, levels > 1 ? GL_LINEAR_MIPMAP_NEAREST : GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    return picture;
}

void RepeatBound() {
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_REPEAT);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_REPEAT);
}

// Directs all that clears and copies to one level of a texture, for as long as it lives.
class PassingTarget {
public:
    PassingTarget(unsigned picture, int level) {
        glGetIntegerv(GL_FRAMEBUFFER_BINDING, &before_);
        glDisable(GL_SCISSOR_TEST);
        glGenFramebuffers(1, &framebuffer_);
        glBindFramebuffer(GL_FRAMEBUFFER, framebuffer_);
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, picture, level);
    }
    ~PassingTarget() {
        glBindFramebuffer(GL_FRAMEBUFFER, static_cast<unsigned>(before_));
        glDeleteFramebuffers(1, &framebuffer_);
    }
    PassingTarget(const PassingTarget&) = delete;
    PassingTarget& operator=(const PassingTarget&) = delete;

private:
    Timed timed_{Timed::kPainting};
    int before_ = 0;
    unsigned framebuffer_ = 0;
};

void MakeTarget(TexturePlaces::Place& place) {
    const Timed timed(Timed::kPainting);
    int now = 0;
    glGetIntegerv(GL_FRAMEBUFFER_BINDING, &now);
    glGenRenderbuffers(1, &place.stencil);
    glBindRenderbuffer(GL_RENDERBUFFER, place.stencil);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH24_STENCIL8, place.width, place.height);
    glGenFramebuffers(1, &place.framebuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, place.framebuffer);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, place.picture, 0);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER, place.stencil);
    glDisable(GL_SCISSOR_TEST);
    glClearColor(0, 0, 0, 0);
    glClear(GL_COLOR_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
    glBindFramebuffer(GL_FRAMEBUFFER, static_cast<unsigned>(now));
}

// Not by drawing. Where the processor draws, a texture that was once drawn into is waited for whenever it is drawn
// with: the driver goes on taking it for a target. With the letters that would be in the middle of each frame.
void ClearAll(const TexturePlaces::Place& place, int levels) {
    const Timed timed(Timed::kPainting);
    constexpr int kRows = 64;
    const std::vector<std::uint32_t> clear(static_cast<std::size_t>(place.width) * kRows);
    for (int level = 0; level < levels; ++level) {
        const int width = place.width >> level, height = place.height >> level;
        for (int y = 0; y < height; y += kRows) {
            glTexSubImage2D(GL_TEXTURE_2D, level, 0, y, width, std::min(kRows, height - y), GL_RGBA, GL_UNSIGNED_BYTE,
                            clear.data());
        }
    }
}

int Rounded(int pixels) { return (pixels + 2 * kEdge + kAlign - 1) / kAlign * kAlign; }
LevelPlan OnPage(int width, int height) { return {kEdge, Rounded(width), Rounded(height), kLevels}; }
LevelPlan ByItself(const Texture& texture, int levels) { return {0, texture.Width(), texture.Height(), levels}; }

bool FitsOnPage(int width, int height) {
    return width > 0 && width * height <= kLargestOnPage && std::max(width, height) < kPageSide / 2;
}
int MostLevels(int width, int height) {
    return std::min<int>(kLevelsAlone, std::bit_width(static_cast<unsigned>(std::min(width, height))));
}

}  // namespace

TexturePlaces::Place* TexturePlaces::Known(const Texture* owner, std::uint32_t index) {
    return index < places_.size() && places_[index].owner == owner ? &places_[index] : nullptr;
}
std::uint32_t TexturePlaces::New(Place place) {
    if (places_.empty()) places_.emplace_back();  // nobody's: textures without a place have number 0
    if (free_.empty()) {
        places_.push_back(place);
        return static_cast<std::uint32_t>(places_.size() - 1);
    }
    const std::uint32_t index = free_.back();
    free_.pop_back();
    places_[index] = place;
    return index;
}
void TexturePlaces::Drop(std::uint32_t index) {
    ++changes_;
    Place& place = places_[index];
    if (place.page >= 0) pages_[static_cast<std::size_t>(place.page)].space.Give(place.spot);
    else DropPicture(place);
    place = {};
    free_.push_back(index);
}

void TexturePlaces::PutOnPage(Place& place, const Levels& picture) {
    const int width = picture.plan.width, height = picture.plan.height;
    std::optional<FreeSpace::Spot> spot;
    for (std::size_t i = 0; !spot; ++i) {
        if (i == pages_.size()) pages_.push_back({0, FreeSpace(kPageSide)});
        place.page = static_cast<int>(i);
        spot = pages_[i].space.Take(width, height);
    }
    Page& page = pages_[static_cast<std::size_t>(place.page)];
    if (!page.picture) page.picture = NewPicture(kPageSide, kPageSide, kLevels, skipped_);
    place.spot = *spot;
    place.picture = page.picture;
    place.origin = Vec2(spot->x + kEdge, spot->y + kEdge) / static_cast<float>(kPageSide);
    place.extent = Vec2(place.width, place.height) / static_cast<float>(kPageSide);
    glBindTexture(GL_TEXTURE_2D, place.picture);
    picture.Upload(0, height, spot->x, spot->y, skipped_);
}

void TexturePlaces::DropPicture(const Place& place) {
    glDeleteTextures(1, &place.picture);
    if (!place.framebuffer) return;
    glDeleteFramebuffers(1, &place.framebuffer);
    glDeleteRenderbuffers(1, &place.stencil);
}

int TexturePlaces::LevelsOf(const Texture& texture) {
    if (texture.target_ || !texture.smooth_) return 1;
    if (texture.sheet_) return kLevels;
    return MostLevels(texture.Width(), texture.Height());
}

int TexturePlaces::SkippedOf(const Texture& texture) const {
    return texture.sheet_ ? 0 : std::min(skipped_, LevelsOf(texture) - 1);
}

LevelPlan TexturePlaces::PlanOf(const Texture& texture) {
    if (SharesAPage(texture)) return OnPage(texture.Width(), texture.Height());
    return ByItself(texture, LevelsOf(texture));
}
LevelPlan TexturePlaces::PlanFor(int width, int height) {
    return FitsOnPage(width, height) ? OnPage(width, height) : LevelPlan{0, width, height, MostLevels(width, height)};
}

void TexturePlaces::PutAlone(Place& place, const Texture& texture) const {
    place.width = texture.Width();
    place.height = texture.Height();
    const int levels = LevelsOf(texture), skipped = SkippedOf(texture);
    place.picture = NewPicture(place.width, place.height, levels, skipped);
    if (texture.target_) MakeTarget(place);
    else place.rowsMissing = place.height;
    if (texture.sheet_) {
        place.rowsMissing = static_cast<int>(texture.pixels_.rgba.size() / 4) / place.width;  // those written
        ClearAll(place, levels - skipped);
    }
    if (!texture.smooth_) {
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_NEAREST);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_NEAREST);
    }
    if (texture.repeats_) RepeatBound();
}

TexturePlaces::Place& TexturePlaces::Alone(const Texture& texture) {
    if (Place* known = Known(&texture, texture.whole_)) return *known;
    Place place{.owner = &texture};
    PutAlone(place, texture);
    texture.whole_ = New(place);
    return places_[texture.whole_];
}
void TexturePlaces::BringStrip(Place& place, const Texture& texture) const {
    const int rows = std::min(kStrip, place.rowsMissing), y = place.height - place.rowsMissing;
    place.rowsMissing -= rows;
    const Pixels& pixels = texture.Decoded();
    glBindTexture(GL_TEXTURE_2D, place.picture);
    if (const Levels* ready = ReadyLevels(texture, ByItself(texture, LevelsOf(texture)))) {
        ready->Upload(y, rows, 0, y, SkippedOf(texture));
    } else {
        levels->Make(pixels.Part(0, place.rowsMissing, place.width, rows), {0, place.width, rows, LevelsOf(texture)});
        levels->Upload(0, rows, 0, y, SkippedOf(texture));
    }
    if (place.rowsMissing == 0) texture.DropPixels();
}

// Small ones go first: each is there with one step, while a backdrop takes many frames.
void TexturePlaces::Expect(const Texture& texture) {
    if (SharesAPage(texture)) expected_.emplace_front(texture);
    else expected_.emplace_back(texture);
}
void TexturePlaces::DecodeSoon(Texture& texture) {
    if (!texture.IsDecoded()) texture.BeginDecoding();
}
bool TexturePlaces::IsThere(const Texture& texture) {
    const auto isWhole = [](const Place* place) { return place && place->rowsMissing == 0; };
    return isWhole(Known(&texture, texture.place_)) || isWhole(Known(&texture, texture.whole_));
}
void TexturePlaces::BringSome() {
    Texture::DecodeMoreAhead();
    const double until = BusyMilliseconds() + kMillisecondsAFrame;
    for (int left = kPixelsAFrame; left > 0 && !expected_.empty() && BusyMilliseconds() < until;) {
        const Texture* texture = expected_.front().Get();
        const int brought = texture ? BringMore(*texture) : 0;
        if (brought == 0) expected_.pop_front();
        left -= brought;
    }
}
int TexturePlaces::BringMore(const Texture& texture) {
    if (SharesAPage(texture)) {
        if (Known(&texture, texture.place_) || Known(&texture, texture.whole_)) return 0;
        Of(texture);
        return texture.Width() * texture.Height();
    }
    Place& place = Alone(texture);
    if (place.rowsMissing == 0) return 0;
    BringStrip(place, texture);
    return place.width * kStrip;
}

bool TexturePlaces::SharesAPage(const Texture& texture) {
    return FitsOnPage(texture.Width(), texture.Height()) && texture.smooth_ && !texture.repeats_ && !texture.target_ &&
           !texture.sheet_;
}

const TexturePlaces::Place& TexturePlaces::Of(const Texture& texture) {
    if (const Place* known = Known(&texture, texture.place_)) return *known;
    if (!SharesAPage(texture)) return WholeOf(texture);
    Place place{.owner = &texture, .width = texture.Width(), .height = texture.Height()};
    const Pixels& pixels = texture.Decoded();
    const Levels* ready = ReadyLevels(texture, PlanOf(texture));
    if (!ready) {
        const Timed timed("making ready for the GPU", texture.name);
        levels->Make(pixels, PlanOf(texture));
    }
    PutOnPage(place, ready ? *ready : *levels);
    texture.DropPixels();
    texture.place_ = New(place);
    return places_[texture.place_];
}
const TexturePlaces::Place& TexturePlaces::WholeOf(const Texture& texture) {
    if (texture.Width() == 0 || texture.Height() == 0) return PlainWhite();
    Place& place = Alone(texture);
    const Place* onPage = place.rowsMissing > 0 ? Known(&texture, texture.place_) : nullptr;
    if (onPage && onPage->page >= 0 && SkippedOf(texture) == skipped_) CopyFromPage(*onPage, place);
    while (place.rowsMissing > 0) BringStrip(place, texture);
    return place;
}

// The pixels need not be decoded once more then.
void TexturePlaces::CopyFromPage(const Place& from, Place& to) const {
    // The page has the smaller levels, too: to generate them anew takes 40 ms and more without a GPU.
    const int levels = std::min(kLevels, LevelsOf(*to.owner)) - skipped_;
    for (int level = 0; level < levels; ++level) {
        const PassingTarget page(from.picture, level);
        const int by = skipped_ + level;
        glBindTexture(GL_TEXTURE_2D, to.picture);
        glCopyTexSubImage2D(GL_TEXTURE_2D, level, 0, 0, (from.spot.x + kEdge) >> by, (from.spot.y + kEdge) >> by,
                            std::max(1, to.width >> by), std::max(1, to.height >> by));
    }
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAX_LEVEL, std::max(0, levels - 1));
    to.rowsMissing = 0;
}

static Pixels WhitePixels() {
    Pixels white(4, 4);
    std::fill(white.rgba.begin(), white.rgba.end(), 255);
    return white;
}
const TexturePlaces::Place& TexturePlaces::White() {
    if (white_.picture) return white_;
    const Pixels white = WhitePixels();
    white_.width = white.width;
    white_.height = white.height;
    levels->Make(white, OnPage(white.width, white.height));
    PutOnPage(white_, *levels);
    return white_;
}
const TexturePlaces::Place& TexturePlaces::PlainWhite() {
    if (!plainWhite_.picture) {
        plainWhite_.picture = NewPicture(4, 4, 1);
        glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, 4, 4, GL_RGBA, GL_UNSIGNED_BYTE, WhitePixels().rgba.data());
    }
    return plainWhite_;
}

void TexturePlaces::Forget(const Texture& texture) {
    if (Known(&texture, texture.place_)) Drop(texture.place_);
    if (Known(&texture, texture.whole_)) Drop(texture.whole_);
}
void TexturePlaces::LetRepeat(const Texture& texture) {
    if (Known(&texture, texture.place_)) {
        WholeOf(texture);
        Drop(texture.place_);
    }
    const Place* place = Known(&texture, texture.whole_);
    if (!place) return;
    ++changes_;
    glBindTexture(GL_TEXTURE_2D, place->picture);
    RepeatBound();
}
void TexturePlaces::Refresh(const Texture& sheet, int x, int y, const Pixels& part) {
    const Place& place = Alone(sheet);
    ++changes_;
    glBindTexture(GL_TEXTURE_2D, place.picture);
    levels->Make(part, {0, part.width, part.height, kLevels});
    levels->Upload(0, part.height, x, place.height - y - part.height, SkippedOf(sheet));
}

void TexturePlaces::ShowAt(float scale) {
    const int skipped = scale <= kSmall ? 1 : 0;
    if (skipped == skipped_ || (skipped > skipped_ && !pages_.empty())) return;
    skipped_ = skipped;
    BringAgain();
}
void TexturePlaces::BringAgain() {
    std::deque<Ref<const Texture>> all = std::move(expected_);
    std::vector<Place> sheets;  // their pixels may be nowhere else
    for (Place& place : places_) {
        if (!place.owner) continue;
        if (place.owner->sheet_) sheets.push_back(std::exchange(place, {}));
        else all.emplace_back(*place.owner);
    }
    Clear();
    for (const Place& sheet : sheets) sheet.owner->whole_ = New(sheet);
    for (const Ref<const Texture>& texture : all) {
        if (texture && !texture->DecodeAgain()) expected_.push_back(texture);
    }
    ++changes_;
}

Pixels TexturePlaces::Read(const Texture& texture) {
    const Place& place = WholeOf(texture);
    Pixels rows(place.width, place.height), pixels(place.width, place.height);
    {
        const PassingTarget from(place.picture, 0);
        glReadPixels(0, 0, place.width, place.height, GL_RGBA, GL_UNSIGNED_BYTE, rows.rgba.data());
    }
    for (int y = 0; y < place.height; ++y) {
        const std::uint8_t* from = rows.At(0, place.height - 1 - y);
        std::uint8_t* to = pixels.At(0, y);
        for (int x = 0; x < place.width; ++x, from += 4, to += 4) {
            const int a = from[3];
            for (int i = 0; i < 3; ++i) {
                to[i] = a == 255 || a == 0 ? from[i]
                                           : static_cast<std::uint8_t>(std::min(255, (from[i] * 255 + a / 2) / a));
            }
            to[3] = from[3];
        }
    }
    return pixels;
}

// Moves what lies on these pages to others, one of which may be new, if all of it finds room there.
bool TexturePlaces::Empty(std::span<const int> emptied, int added) {
    struct Move {
        Place* place;
        int page;
        FreeSpace::Spot spot;
    };
    const auto pageAt = [this](int i) -> Page& { return pages_[static_cast<std::size_t>(i)]; };
    const auto isEmptied = [emptied](int i) { return std::ranges::find(emptied, i) != emptied.end(); };
    std::vector<Move> moves;
    const auto add = [&](Place& place) {
        if (place.picture && place.page >= 0 && isEmptied(place.page)) moves.push_back({&place, -1, {}});
    };
    for (Place& place : places_) add(place);
    add(white_);
    std::ranges::sort(moves, std::greater(), [](const Move& m) { return m.place->width * m.place->height; });
    for (Move& move : moves) {
        for (int i = 0; move.page < 0 && i < static_cast<int>(pages_.size()); ++i) {
            if (isEmptied(i) || (!pageAt(i).picture && i != added)) continue;
            const auto spot = pageAt(i).space.Take(Rounded(move.place->width), Rounded(move.place->height));
            if (spot) std::tie(move.page, move.spot) = std::pair(i, *spot);
        }
        if (move.page >= 0) continue;
        for (const Move& taken : moves) {
            if (taken.page >= 0) pageAt(taken.page).space.Give(taken.spot);
        }
        return false;
    }
    const Timed timed(Timed::kPainting);
    if (added >= 0) pageAt(added).picture = NewPicture(kPageSide, kPageSide, kLevels, skipped_);
    for (const int old : emptied) {
        for (int level = 0; level < kLevels - skipped_; ++level) {
            const PassingTarget from(pageAt(old).picture, level);
            const int by = skipped_ + level;
            for (const auto& [place, page, spot] : moves) {
                if (place->page != old) continue;
                glBindTexture(GL_TEXTURE_2D, pageAt(page).picture);
                glCopyTexSubImage2D(GL_TEXTURE_2D, level, spot.x >> by, spot.y >> by, place->spot.x >> by,
                                    place->spot.y >> by, Rounded(place->width) >> by, Rounded(place->height) >> by);
            }
        }
    }
    for (const auto& [place, page, spot] : moves) {
        place->page = page;
        place->spot = spot;
        place->picture = pageAt(page).picture;
        place->origin = Vec2(spot.x + kEdge, spot.y + kEdge) / static_cast<float>(kPageSide);
    }
    for (const int old : emptied) DropPage(pageAt(old));
    ++changes_;
    return true;
}
void TexturePlaces::DropPage(Page& page) {
    glDeleteTextures(1, &page.picture);
    page = {0, FreeSpace(kPageSide)};
}

// Pages that several screens have shared would else never be empty. What is left moves together: into the gaps of
// others, or from two pages to a new one. More new ones would cost a slow machine a long frame.
void TexturePlaces::DropEmptyPages() {
    std::vector<int> all;
    for (Page& page : pages_) {
        if (page.picture && page.space.IsEmpty()) DropPage(page);
        if (page.picture) all.push_back(static_cast<int>(&page - pages_.data()));
    }
    std::ranges::sort(all, {}, [this](int i) { return pages_[static_cast<std::size_t>(i)].space.Taken(); });
    std::erase_if(all, [this](int i) { return Empty(std::span(&i, 1), -1); });
    if (all.size() < 2) return;
    pages_.push_back({0, FreeSpace(kPageSide)});
    if (!Empty(std::span(all).first(2), static_cast<int>(pages_.size()) - 1)) pages_.pop_back();
}

TexturePlaces::Held TexturePlaces::Count() const {
    constexpr std::size_t kBytes = 4;  // of a pixel
    Held held;
    held.pages = static_cast<std::size_t>(std::ranges::count_if(pages_, [](const Page& p) { return p.picture != 0; }));
    held.bytes = held.pages * (kPageSide * kPageSide * kBytes * 21 / 16 >> 2 * skipped_);
    for (const Place& place : places_) {
        if (!place.owner || place.page >= 0) continue;
        ++held.alone;
        const std::size_t first = static_cast<std::size_t>(place.width) * place.height * kBytes;
        held.bytes += place.framebuffer ? 2 * first : (first * 4 / 3) >> 2 * SkippedOf(*place.owner);
    }
    return held;
}

void TexturePlaces::Clear() {
    for (const Place& place : places_) {
        if (!place.owner) continue;
        if (place.page < 0) DropPicture(place);
        place.owner->place_ = place.owner->whole_ = 0;
    }
    for (const Page& page : pages_) glDeleteTextures(1, &page.picture);
    places_.clear();
    free_.clear();
    pages_.clear();
    expected_.clear();
    if (plainWhite_.picture) DropPicture(plainWhite_);
    white_ = plainWhite_ = {};
}

}  // namespace engine
