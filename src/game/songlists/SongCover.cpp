#include "game/songlists/SongCover.h"

#include "engine/draw/Sprite.h"
#include "engine/draw/TextureFile.h"
#include "engine/files/Resources.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Assets.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Image.h"
#include "engine/ui/Style.h"
#include "engine/ui/UiTweens.h"
#include "game/assets/requests/R2_AssetUpdater.h"
#include "game/config/app/GameInfo.h"
#include "game/kit/Singleton.h"
#include "game/kit/media/DynamicColorSync.h"
#include "game/songs/covers/SongCovers.h"
#include "game/songs/unlock/SongUtilities.h"
#include "game/ui/images/ImageFactory.h"

namespace game {

using namespace engine;

namespace {

constexpr float kFadeSeconds = 0.2f;

// Where the cover of a song lies that came with the game; empty when it did not.
std::string BuiltInPath(const ConfigSongDataItem& song) {
    std::string path = "cached_songs/" + song.IdToString() + "_square";
    return TheResources().Find(path, ".png") ? path : "";
}

// Cards are lit by the largest bright part of their cover. The dark parts would make all cards look alike.
DynamicColorSync& LightOf(SongCover& cover) {
    if (auto* present = cover.Owner().Get<DynamicColorSync>()) return *present;
    DynamicColorSync& light = cover.Owner().Add<DynamicColorSync>();
    light.SourceGameObject = cover.picture->Owner();
    light.SampleSize = {24, 24};
    light.Mode = ColorSampleType::Dominant;
    light.HSVSimilarityThreshold = 0.2f;
    light.MinBrightnessThreshold = 0.6f;
    light.MaxBrightnessThreshold = 0.97f;
    light.KeepsAlpha = true;
    for (const Ref<Graphic>& lit : cover.lights) light.ApplyToGameObjects.push_back(lit->Owner());
    return light;
}

}  // namespace

Ref<Sprite> SongCover::BuiltIn(const ConfigSongDataItem& song) {
    const std::string path = BuiltInPath(song);
    return path.empty() ? nullptr : ImageFactory::LoadBuiltIn(path);
}

void SongCover::Show(SongPtr song) {
    std::string url = song ? song->squareCover : "";
    Show(std::move(url), std::move(song));
}

void SongCover::Show(std::string url, SongPtr song) { ShowFrom({std::move(url), std::move(song), ""}); }
void SongCover::ShowFetched(std::string contentId) { ShowFrom({"", nullptr, std::move(contentId)}); }

// A picture that did not come, as in a tunnel, is asked for again by whoever shows it next.
void SongCover::ShowFrom(Source source) {
    const bool isShown = source == source_ && picture->sprite, wasMissing = std::exchange(isMissing_, false);
    if (isShown && !wasMissing) return;
    source_ = source;
    Load(std::move(source), isShown ? Meanwhile::WhatIsShown : Meanwhile::Nothing);
}

void SongCover::ShowSprite(Ref<Sprite> cover) {
    source_ = {};
    isMissing_ = false;
    Put(cover, false);
}

// Songs of the content service may have their picture in its cache instead of at an address.
Task<Ref<Sprite>> SongCover::Fetch(Source source) {
    if (!source.url.empty()) co_return (co_await LoadCover(source.url)).sprite;
    if (!source.contentId.empty()) co_return (co_await LoadFetchedCover(source.contentId)).sprite;
    co_return co_await SongUtilities::LoadSquareCoverAsync(source.song);
}

Task<> SongCover::Load(Source source, Meanwhile meanwhile) {
    const Task<Ref<Sprite>> loading = Fetch(source);
    const bool waits = !loading.Done();
    if (waits && meanwhile == Meanwhile::Nothing) {
        Put(nullptr, false);
        ShowBuiltIn(source, loading);
    }
    Ref<Sprite> cover = co_await loading;
    if (source != source_) co_return;  // the card shows another cover by now
    isMissing_ = !cover;
    if (!cover && (builtIn_ || meanwhile == Meanwhile::WhatIsShown)) co_return;
    if (!cover && source.song) cover = BuiltIn(*source.song);
    Put(cover ? cover : Singleton::GameInfo().DefaultSongCover(), waits);
}

// The server may take half a minute, so the built-in cover stands in. A picture that is on the phone comes within a few
// frames, and needs none.
Task<> SongCover::ShowBuiltIn(Source source, Task<Ref<Sprite>> loading) {
    if (!source.song || R2_AssetUpdater::IsInWebCache(source.url)) co_return;
    const std::string path = BuiltInPath(*source.song);
    if (path.empty()) co_return;
    const std::shared_ptr<Object> kept = TheAssets().Keep(engine::NameOf<Sprite>(), path);
    const Ref<Sprite> cover = dynamic_cast<Sprite*>(kept.get());
    if (!cover) co_return;
    co_await DecodeFirst({cover->GetTexture()});
    if (source != source_ || loading.Done()) co_return;
    Put(cover, true, kept);
}

void SongCover::Put(Ref<Sprite> cover, bool fadesIn, std::shared_ptr<Object> builtIn) {
    const float seconds = fadesIn ? kFadeSeconds : 0;
    const Color shown = Color().WithAlpha(cover ? 1 : 0);
    picture->sprite = cover;
    builtIn_ = std::move(builtIn);
    TheTweens().Kill(*picture);
    if (fadesIn) ColorTo(*picture, shown, seconds);
    else picture->color = shown;
    if (lights.empty()) return;
    if (cover) LightOf(*this).ApplyColors(seconds);
    else LightOf(*this).ApplyColor(TheStyle().GetColor("line"), seconds);
}

}  // namespace game
