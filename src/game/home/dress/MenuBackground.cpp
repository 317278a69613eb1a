/*
 * Dresses the menu with content loaded at run time, from two sources. MenuBackground adds the
 * season's artwork and particles once, on its first frame; PartyDress rebuilds its background,
 * colour and effect whenever the party status changes. Both get their templates through
 * LoadFromBundle, which turns a loader with callbacks into a task that can be awaited.
 */
#include "game/home/dress/MenuBackground.h"

#include "engine/base/text/Format.h"
#include "engine/base/text/Text.h"
#include "engine/particles/Particles.h"
#include "engine/scene/Template.h"
#include "engine/ui/Image.h"
#include "game/assets/Resources2.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/ScreenFeatures.h"
#include "game/home/HomeHelpers.h"
#include "game/kit/Singleton.h"
#include "game/kit/logging/LogV2.h"
#include "game/liveops/party/PartyListener.h"
#include "game/ui/images/ImageFactory.h"

namespace game {
namespace {

struct LoadedTemplate {
    engine::Ref<engine::Template> found;
    std::string error;
};

engine::Task<LoadedTemplate> LoadFromBundle(std::string link) {
    // Shared with both callbacks, so the result lives as long as any of them may still write to
    // it.
    const auto loaded = std::make_shared<LoadedTemplate>();
    const auto request = Resources2::Load_AssetBundle<engine::Template>(
        std::move(link), [loaded](const engine::Ref<engine::Template>& found) { loaded->found = found; },
        [loaded](const std::string& error) { loaded->error = error; });
    if (request) co_await request->Done();
    co_return *loaded;
}

}  // namespace

void MenuBackground::OnFirstFrame() {
    const auto& feature = Singleton::FeatureConfig().SeasonalUIConfig;
    if (!feature.IsEnabled()) return;
    // The two layers load side by side, each with its own switch.
    if (feature.Config().EnableMenuBackground) StartStep(Load(true));
    if (feature.Config().EnableMenuParticlesEffect) StartStep(Load(false));
}

engine::Routine MenuBackground::Load(bool isArtwork) {
    static engine::PerRun<std::array<bool, 2>> wasLoaded;  // the first time, the songs' covers go first
    // Each layer has its own flag, set only after a successful load, so a failed one waits the 3
    // seconds again next time.
    co_await ((*wasLoaded)[isArtwork] ? engine::NextFrame() : engine::Seconds(3));
    // The paths take the season in lower case: "Christmas" gives
    // "mainmenu/prefabs/christmas_loop_particles" by default.
    const std::string season = engine::ToLower(Singleton::FeatureConfig().SeasonalUIConfig.Config().Season);
    const LoadedTemplate loaded =
        co_await LoadFromBundle(engine::Format(isArtwork ? _artbackgroundPath : _loopParticlePath, season));
    if (!loaded.found) {
        co_return LogV2::LogError(engine::Format(
            "[MenuBackground] Failed to load {0} asset bundle seasonal theme id: {1} \nError message: {2}",
            isArtwork ? "art background" : "loop particle", season, loaded.error));
    }
    (*wasLoaded)[isArtwork] = true;
    const engine::Ref<engine::Entity> layer = engine::Copy(*loaded.found, _bg_vfx_container.Get());
    // Puts the artwork before the particles in the container, whichever of the two arrives first.
    if (isArtwork) layer->SetSiblingIndex(0);
    co_await engine::NextFrame();
    for (std::size_t i = 0; i < layer->ChildCount(); ++i) {
        engine::Particles* particles = layer->Child(i).Get<engine::Particles>();
        if (!particles) continue;
        particles->Play();
        co_await engine::EndOfFrame();
    }
}

void PartyDress::Attach(engine::Component& owner, engine::Ref<engine::Image> background,
                        engine::Ref<engine::Image> bottomImg, engine::Ref<engine::Entity> vfxParent) {
    background_ = std::move(background);
    bottomImg_ = std::move(bottomImg);
    vfxParent_ = std::move(vfxParent);
    // Captures this object and its owner, so neither may move or go away while the subscription
    // lasts.
    const auto show = [this, &owner](const Message&) {
        // Ends a load still under way, so that an earlier party's picture cannot arrive over the
        // new state.
        showing_.End();
        showing_ = owner.StartStep(Show());
    };
    messages_.Add(MessageBusType::OnPartyStatusChange, {owner, show});
    show({});
}

engine::Routine PartyDress::Show() {
    const auto feature = PartyListener::CurrentMainMenuFeature();
    const bool hasBackground = feature && !feature->backgroundUrl.empty();
    if (effect_) engine::Destroy(*effect_);
    // Hidden until the new picture is there; a failed load leaves it hidden.
    ShowIfSet(background_, false);
    if (bottomImg_) bottomImg_->color = PartyListener::HextoColor(hasBackground ? feature->colorHexCode : "");
    if (hasBackground && background_) {
        background_->sprite = co_await ImageFactory::Load(feature->backgroundUrl);
        ShowIfSet(background_, static_cast<bool>(background_->sprite));
    }
    // A name of nothing but blanks counts as no effect.
    if (!feature || engine::Trim(feature->sceneVfxBundle).empty()) co_return;
    const LoadedTemplate loaded = co_await LoadFromBundle(feature->sceneVfxBundle);
    if (!loaded.found) co_return;
    effect_ = engine::Copy(*loaded.found, vfxParent_.Get());
    effect_->SetLocalScale(engine::Vec3(1));
}

}  // namespace game
