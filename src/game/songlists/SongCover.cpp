#include "game/songlists/SongCover.h"

#include "engine/files/Resources.h"
#include "engine/scene/Assets.h"
#include "engine/ui/Style.h"
#include "engine/ui/UiTweens.h"
#include "game/config/app/GameInfo.h"
#include "game/kit/Singleton.h"
#include "game/songs/unlock/SongUtilities.h"

namespace game {
namespace {

constexpr double kFadeSeconds = 0.2;

// The picture's colour at its brightest. The more colourful a place is, the more it counts: night and stars hardly do.
engine::Color LightOf(const engine::Pixels& pixels) {
    constexpr int kSamples = 12;  // along each side
    engine::Vec3 sum(0.001f);
    for (int i = 0; i < kSamples * kSamples; ++i) {
        const std::uint8_t* p =
            pixels.At(pixels.width * (i % kSamples) / kSamples, pixels.height * (i / kSamples) / kSamples);
        const float chroma = static_cast<float>(std::max({p[0], p[1], p[2]}) - std::min({p[0], p[1], p[2]})) / 255;
        const float brightness = static_cast<float>(p[0] + p[1] + p[2]) / 765;
        sum += engine::Vec3(p[0], p[1], p[2]) * chroma * brightness * brightness;
    }
    sum /= std::max({sum.x, sum.y, sum.z});
    sum *= glm::sqrt(sum);  // an average is paler than its parts
    return {sum.x, sum.y, sum.z};
}

// For a player without a connection: the songs that came with the game have their covers with them.
engine::Ref<engine::Sprite> CoverAtHand(const ConfigSongDataItem& song) {
    const std::string builtIn = "cached_songs/" + song.IdToString() + "_square";
    if (engine::TheResources().Find(builtIn, ".png")) return engine::TheAssets().Load<engine::Sprite>(builtIn);
    return Singleton::GameInfo().DefaultSongCover();
}

}  // namespace

void SongCover::Show(SongPtr song) {
    if (std::exchange(song_, song) != song) Load(std::move(song));
}

engine::Task<> SongCover::Load(SongPtr song) {
    const engine::Task<SongUtilities::Cover> loading = SongUtilities::LoadSquareCoverAsync(song);
    const bool waits = !loading.Done();
    if (waits) Put(nullptr, false);
    const SongUtilities::Cover cover = co_await loading;
    if (song == song_) Put(cover ? cover : CoverAtHand(*song), waits);  // a list may have given it another meanwhile
}

void SongCover::Put(engine::Ref<engine::Sprite> cover, bool fadesIn) {
    const auto tint = [fadesIn](engine::Graphic& graphic, engine::Color color) {
        engine::TheTweens().Kill(graphic);
        if (fadesIn) engine::ColorTo(graphic, color, kFadeSeconds);
        else graphic.color = color;
    };
    picture->sprite = cover;
    tint(*picture, engine::Color().WithAlpha(cover ? 1 : 0));
    const engine::Color light = cover ? LightOf(cover->GetTexture()->Read()) : engine::TheStyle().GetColor("line");
    for (const engine::Ref<engine::Graphic>& lit : lights) tint(*lit, light.WithAlpha(lit->color.a));
}

}  // namespace game
