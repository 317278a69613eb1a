#include "game/songlists/SongCover.h"

#include "engine/base/PerRun.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/Texture.h"
#include "engine/files/Resources.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Assets.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Image.h"
#include "engine/ui/Style.h"
#include "engine/ui/UiTweens.h"
#include "game/config/app/GameInfo.h"
#include "game/kit/Singleton.h"
#include "game/songs/covers/SongCovers.h"
#include "game/songs/unlock/SongUtilities.h"

namespace game {

using namespace engine;

namespace {

constexpr double kFadeSeconds = 0.2;

// The picture's colour at its brightest. The more colourful a place is, the more it counts: night and stars hardly do.
Color LightOf(const Pixels& pixels) {
    constexpr int kSamples = 12;  // along each side
    Vec3 sum(0.001f);
    for (int i = 0; i < kSamples * kSamples; ++i) {
        const std::uint8_t* p =
            pixels.At(pixels.width * (i % kSamples) / kSamples, pixels.height * (i / kSamples) / kSamples);
        const float chroma = static_cast<float>(std::max({p[0], p[1], p[2]}) - std::min({p[0], p[1], p[2]})) / 255;
        const float brightness = static_cast<float>(p[0] + p[1] + p[2]) / 765;
        sum += Vec3(p[0], p[1], p[2]) * chroma * brightness * brightness;
    }
    sum /= std::max({sum.x, sum.y, sum.z});
    sum *= glm::sqrt(sum);  // an average is paler than its parts
    return {sum.x, sum.y, sum.z};
}

// Reading a texture back is too slow for a list in flight.
Color CachedLightOf(Ref<Sprite> cover) {
    static PerRun<std::unordered_map<Ref<Sprite>, Color>> cache;
    const auto [entry, isNew] = cache->try_emplace(cover);
    if (isNew) entry->second = LightOf(cover->GetTexture()->Read());
    return entry->second;
}

// Songs of the content service may have their picture in its cache instead of at an address.
Task<Ref<Sprite>> Fetch(std::string url, SongPtr song) {
    if (!url.empty()) co_return (co_await LoadCover(url)).sprite;
    co_return co_await SongUtilities::LoadSquareCoverAsync(song);
}

}  // namespace

Ref<Sprite> SongCover::BuiltIn(const ConfigSongDataItem& song) {
    const std::string path = "cached_songs/" + song.IdToString() + "_square";
    return TheResources().Find(path, ".png") ? TheAssets().Load<Sprite>(path) : nullptr;
}

void SongCover::Show(SongPtr song) {
    std::string url = song ? song->squareCover : "";
    Show(std::move(url), std::move(song));
}

void SongCover::Show(std::string url, SongPtr song) {
    if (url == url_ && song == song_ && picture->sprite) return;
    url_ = url;
    song_ = song;
    Load(std::move(url), std::move(song));
}

void SongCover::ShowSprite(Ref<Sprite> cover) {
    url_.clear();
    song_.reset();
    Put(cover, false);
}

Task<> SongCover::Load(std::string url, SongPtr song) {
    const Task<Ref<Sprite>> loading = Fetch(url, song);
    const bool waits = !loading.Done();
    if (waits) Put(nullptr, false);
    Ref<Sprite> cover = co_await loading;
    if (url != url_ || song != song_) co_return;  // a list has given it another meanwhile
    if (!cover && song) cover = BuiltIn(*song);
    Put(cover ? cover : Singleton::GameInfo().DefaultSongCover(), waits);
}

void SongCover::Put(Ref<Sprite> cover, bool fadesIn) {
    const auto tint = [fadesIn](Graphic& graphic, Color color) {
        TheTweens().Kill(graphic);
        if (fadesIn) ColorTo(graphic, color, kFadeSeconds);
        else graphic.color = color;
    };
    picture->sprite = cover;
    tint(*picture, Color().WithAlpha(cover ? 1 : 0));
    if (lights.empty()) return;
    const Color light = cover ? CachedLightOf(cover) : TheStyle().GetColor("line");
    for (const Ref<Graphic>& lit : lights) tint(*lit, light.WithAlpha(lit->color.a));
}

}  // namespace game
