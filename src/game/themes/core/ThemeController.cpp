/*
 * Builds the theme's surroundings when it is created, then keeps them in step with messages from
 * the play. InitThemeVisual makes the lane lines, fits the background, samples its colours and
 * shows mood 0. On the first frame the placeholder line gives way to the judgement line, and the
 * current background is remembered for replays. A mood message goes through ShowMood, which either
 * hands it to the slices or waits and calls ChangeBgMainSprite; that picks an index, sets the
 * sprite and announces both index and colour. Fever swaps lane lines or tints the background,
 * depending on shouldSwitchLine.
 */
#include "game/themes/core/ThemeController.h"

#include "engine/base/math/Random.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/particles/Particles.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Template.h"
#include "game/config/ConfigManager.h"
#include "game/config/abtest/AbtestController.h"
#include "game/config/abtest/ConfigABThemeSelection.h"
#include "game/config/app/GameConfigManager.h"
#include "game/config/features/EffectFeatures.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/effects/camera/JudgementLine.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/engine/GameplaySignals.h"
#include "game/gameplay/tiles/TileBase.h"
#include "game/kit/Singleton.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/media/Texture2DExtensions.h"
#include "game/kit/signals/SignalBus.h"
#include "game/player/GlobalService.h"
#include "game/themes/TileSet.h"
#include "game/themes/backgrounds/HorizonOnLine.h"
#include "game/themes/backgrounds/ScaleToFill.h"
#include "game/themes/backgrounds/SliceAnim.h"
#include "game/themes/core/CreativeThemeChangeEventData.h"
#include "game/themes/core/ThemeConfig.h"
#include "game/themes/loading/ThemeLoaders.h"
#include "game/tiles/start/TileStart.h"
#include "game/ui/TovHelpers.h"
#include "game/ui/states/VisualState.h"

namespace game {
namespace {

constexpr int kBackgroundOrder = -150;
constexpr float kMoodColorValue = 0.9f;
constexpr engine::Vec3 kGridLightScale{98, 8000, 1};
constexpr engine::Vec3 kSnowflakeScale{0.02713381f, 0.4665702f, 1};

engine::PerRun<engine::Event<float>> setupComplete;

// Of the line between two lanes; 0 is the field's left edge.
float LaneBorderX(const GamePlayCore& core, int border) {
    return core.left->Position().x + core.tileSizeX * static_cast<float>(border);
}

}  // namespace

engine::Event<float>& ThemeController::OnSetupThemeComplese() { return *setupComplete; }

void ThemeController::Construct(Container& resolver, SignalBus* signalBus) {
    _resolver = &resolver;
    _signalBus = signalBus;
}

ThemeConfig* ThemeController::GetThemeConfig() const { return Owner().Get<ThemeConfig>(); }

TileSet* ThemeController::GetTileSet() {
    // The set is filled once, on first demand, and only if the theme brought none. Later changes
    // to `tiles`, `tileStart`, `spriteLose` or `icon` do not reach a set that already exists.
    if (!tileSet) {
        tileSet = Owner().Add<TileSet>();
        tileSet->tiles = tiles;
        tileSet->tileStart = tileStart;
        tileSet->tileLose = spriteLose;
        tileSet->icon = icon;
    }
    return tileSet.Get();
}

// --- life

void ThemeController::OnCreated() {
    MessageBus& bus = MessageBus::Instance();
    bus.Subscribe(MessageBusType::MoodChange, {this, &ThemeController::OnMoodChange});
    if (Singleton::GameConfigManager().IsDevMode()) {
        bus.Subscribe(MessageBusType::CreativeThemeChange, {this, &ThemeController::OnCreativeThemeChange});
    }
    // Construct has to run before this for replays to be heard; without a signal bus the theme
    // still works but skips them.
    if (_signalBus) _signalBus->Subscribe<ReplaySignal>({this, &ThemeController::OnReplay});
    InitThemeVisual();
}

void ThemeController::OnFirstFrame() {
    ReplacePerfectAreaVisual();
    // InitThemeVisual has normally shown mood 0 by now, so this is the sprite that OnReplay puts
    // back, not necessarily the one the theme was saved with.
    if (bgSprite) _spriteBgInitial = bgSprite->sprite;
    else if (!moodChangeBgs.empty()) _spriteBgInitial = moodChangeBgs.front();
}

void ThemeController::OnEnabled() {
    Listen(MessageBusType::FeverModeColor, {this, &ThemeController::OnFeverModeActivate});
    Listen(MessageBusType::ActionPhaseBG, {this, &ThemeController::OnChangeActionPhase});
    Listen(MessageBusType::SyncLineChanged, {this, &ThemeController::OnSyncLineChanged});
}

// --- building the field

engine::Entity& ThemeController::Instantiate(const engine::Entity& source, engine::Entity* parent) const {
    // Copies go through the container when there is one, so that it takes part in making them; a
    // theme that was never given one makes plain copies.
    return _resolver ? _resolver->Instantiate(source, parent) : engine::Copy(source, parent);
}

bool ThemeController::IsLaneSeparatorsHidden() {
    const auto& feature = Singleton::FeatureConfig().LaneTapEffect;
    return feature.IsEnabled() && feature.Config().LaneSeparatorsHidden;
}

void ThemeController::InitThemeVisual() {
    const GamePlayCore* core = GamePlayCore::GetInstance(false);
    // Outside the play there is no field to measure against, so nothing is built.
    if (!core) return;
    if (prefabVerticalLine && !IsLaneSeparatorsHidden()) normalLine = MakeLaneLines(*prefabVerticalLine);
    if (scale) {
        // The camera must be set before Scale() runs. The size of the fitted view is then passed
        // on further down through OnSetupThemeComplese.
        scale->mainCam = core->cam;
        scale->Scale();
        const engine::Entity* main = scale->Owner().Find(BG_MAIN);
        // A renderer set on the theme takes precedence; the child named by BG_MAIN is looked up
        // only when there is none.
        if (!bgSprite && main) bgSprite = main->Get<engine::SpriteRenderer>();
    }
    PutLineInPlace();
    MakeFeverLines();
    if (ConfigManager::Instance().GameConfigsFrb().showXmasSnow2) MakeSnow();
    if (ConfigABThemeSelection::RunSelectionTheme() && ConfigABThemeSelection::RunOnlySongListAndThemeDefault()) {
        if (stateEffect) stateEffect->SetStateWithoutTransition(1);
        if (scale) OnSetupThemeComplese()(scale->sizeViewPort.x);
    }
    if (bgSprite) {
        bgSprite->sortingOrder = kBackgroundOrder;
        bgSprite->Owner().SetLocalPosition(engine::Vec3(0));
    }
    // Colours come before the first background, because ChangeBgMainSprite also announces the
    // colour of the index it shows.
    SetupMoodChangeColors();
    ChangeBgMainSprite(0);
}

ThemeController::Objects ThemeController::MakeLaneLines(const engine::Entity& source) const {
    const GamePlayCore& core = GamePlayCore::Instance();
    // Lines stand beside the prefab when it is part of the live scene; a dormant one offers no
    // usable place, so they go under the theme itself.
    engine::Entity* parent =
        prefabVerticalLine && !prefabVerticalLine->Dormant() ? prefabVerticalLine->Parent() : &Owner();
    Objects lines;
    // Only the borders between lanes get a line, not the outer edges: with four lanes that would
    // be 1, 2 and 3. MakeSnow, by contrast, includes both edges.
    for (int border = 1; border < GamePlayCore::MAX_LANE; ++border) {
        engine::Entity& line = Instantiate(source, parent);
        if (core.left) TovHelpers::SetX(line, LaneBorderX(core, border));
        if (core.cam) TovHelpers::SetY(line, core.Rig().Position().y);
        line.SetActive(true);
        lines.emplace_back(line);
    }
    return lines;
}

void ThemeController::MakeFeverLines() {
    // The test's data: the streak that starts a fever, '|', and whether the background shows it.
    const std::string fever = AbtestController::Instance().GetDataOptionAb("AB_FEVER_MODE5");
    // Anything but exactly one '|' leaves the theme's own setting alone. For example, "20|on"
    // tints the background and turns line switching off, while "20|off" turns it on.
    if (std::ranges::count(fever, '|') == 1) shouldSwitchLine = !fever.ends_with("|on");
    if (!shouldSwitchLine) return;
    const auto light = engine::TheAssets().Load<engine::Template>("GridLight");
    if (!light) return;
    feverLine = MakeLaneLines(light->Root());
    // The template is released only after the lines have been copied from its root.
    engine::TheAssets().Release(*light);
    for (const auto& line : feverLine) {
        line->SetLocalScale(kGridLightScale);
        // Fever lines wait hidden until OnFeverModeActivate swaps them with the normal ones.
        line->SetActive(false);
    }
    // The lines have just been switched off, so the search has to include inactive objects. Only
    // the first line's particles get the random rate.
    if (auto* sparks = feverLine.front()->GetBelow<engine::Particles>(engine::Inactive::Include)) {
        sparks->rate = engine::Amount(engine::TheRandom().Float(10, 100));
    }
}

void ThemeController::MakeSnow() const {
    const GamePlayCore& core = GamePlayCore::Instance();
    if (snowLayer) snowLayer->SetActive(true);
    if (!snowflakePrefab || !core.left || !core.perfectLine) return;
    for (int border = 0; border <= GamePlayCore::MAX_LANE; ++border) {
        engine::Entity& flake = Instantiate(*snowflakePrefab, perfectLineObject ? perfectLineObject.Get() : &Owner());
        flake.SetPosition({LaneBorderX(core, border), core.perfectLine->Position().y, 0});
        flake.SetLocalScale(kSnowflakeScale);
        flake.SetActive(true);
    }
}

void ThemeController::PutLineInPlace() const {
    const GamePlayCore* core = GamePlayCore::GetInstance(false);
    if (perfectImg && perfectImg->GetAbove<HorizonOnLine>()) return;  // its parent follows the line
    if (core && core->perfectLine && perfectImg) TovHelpers::SetY(*perfectImg, core->perfectLine->Position().y);
}

void ThemeController::ReplacePerfectAreaVisual() {
    if (!perfectImg) return;
    engine::Entity& parent = *perfectImg->Parent();
    float reference = parent.LocalScale().y;
    // A parent scale of about 1 says nothing about the size the theme was built at, so the
    // grandparent's scale is consulted instead.
    if (std::abs(reference - 1) <= 1e-5f && parent.Parent()) reference = parent.Parent()->LocalScale().y;

    const auto builtIn = _judgementLine ? nullptr : engine::TheAssets().Load<engine::Template>(PERFECT_AREA);
    // With neither a line of its own nor the built-in one, the theme keeps its placeholder and
    // IsLineReplaced() stays false.
    if (!_judgementLine && !builtIn) return;
    engine::Entity& line = Instantiate(builtIn ? builtIn->Root() : _judgementLine->Owner(), &parent);
    if (builtIn) engine::TheAssets().Release(*builtIn);
    line.SetLocalPosition(perfectImg->LocalPosition());
    // In a scaled parent the copy is shrunk by a hundred times that scale: with a reference of
    // 0.5, a local scale of 50 becomes 1. At exactly 1 it keeps its own scale.
    if (reference != 1) line.SetLocalScale(line.LocalScale() / (reference * 100));
    // Setup receives the placeholder, so it must run before the placeholder is destroyed.
    // Afterwards perfectImg names the new line, and PutLineInPlace moves that one.
    line.Get<JudgementLine>()->Setup(*perfectImg, *this);
    engine::Destroy(*perfectImg);
    perfectImg = line;
    isLineReplaced_ = true;
}

// --- moods

void ThemeController::SetupMoodChangeColors() {
    _moodChangeColors.clear();
    for (const auto& background : moodChangeBgs) {
        if (!background || !background->GetTexture()) continue;
        const engine::Color dominant = Texture2DExtensions::SampleColor(
            *background->GetTexture(), glm::ivec2(SAMPLE_TEXTURE_SIZE), ColorSampleType::Dominant);
        // The hue is kept while the strongest channel is set to 0.9: {0.2, 0.4, 0.1} gives a gain
        // of 2.25 and becomes {0.45, 0.9, 0.225}.
        _moodChangeColors.push_back(WithValue(dominant, kMoodColorValue));
    }
}

int ThemeController::MapMood(int mood, std::size_t count) const {
    const int moods = static_cast<int>(mapIndexForBg.size());
    // An unknown mood draws a random entry of the map. An empty map yields -1 below, which leads
    // to a random background.
    if (mood < 0 || mood >= moods) mood = engine::TheRandom().Int(0, moods);
    const int mapped = moods > 0 ? mapIndexForBg[static_cast<std::size_t>(mood)] : -1;
    const int last = static_cast<int>(count) - 1;
    // With the default map and five backgrounds, mood 2 gives 2. With three backgrounds, mood 4
    // maps to 4, past the last index 2, so one of 0 to 2 is drawn. `count` must not be zero;
    // ChangeBgMainSprite checks that first through HasBackground.
    return mapped >= 0 && mapped <= last ? mapped : engine::TheRandom().Int(0, last + 1);
}

void ThemeController::OnMoodChange(const Message& message) {
    if (const int* mood = message.data.Find<int>()) ShowMood(*mood);
}

void ThemeController::ShowMood(int mood) {
    GlobalService& global = GlobalService::Instance();
    const bool isDefault = ThemeAddressOf(global.actionPhaseThemes) == kDefaultThemeAddress;
    // Slices are sought only for the default theme, and under its parent, since they hang beside
    // the theme rather than inside it.
    if (auto* slices = isDefault && Owner().Parent() ? Owner().Parent()->GetBelow<SliceAnim>() : nullptr) {
        // This path bypasses AnnounceBackground, which otherwise records the index, so it is
        // stored here, as the mood itself and without mapping.
        global.bgIdxMoodChange = mood;  // tiles that leave the pool go by it
        return slices->RunPhase(mood);
    }
    // An inactive theme ignores the mood instead of starting a delayed change.
    if (Active()) Start(DelayChangeBG(timeChangeBg, mood));
}

engine::Routine ThemeController::DelayChangeBG(float t, int idx) {
    if (t > 0) co_await engine::Seconds(t);
    ChangeBgMainSprite(idx);
}

bool ThemeController::HasBackground() const {
    if (bgSprite && !moodChangeBgs.empty()) return true;
    LogV2::Log("No Background in this theme");
    return false;
}

void ThemeController::ChangeBgMainSprite(int idx) {
    if (!HasBackground()) return;
    // ValidateMoodIndex is virtual: an override must return a valid index into moodChangeBgs,
    // because the next line uses it unchecked.
    const int index = ValidateMoodIndex(idx);
    bgSprite->sprite = moodChangeBgs[static_cast<std::size_t>(index)];
    AnnounceBackground(index);
}

void ThemeController::AnnounceBackground(int index) const {
    // The index is stored before the messages go out, so a listener that reads it finds the new
    // background's.
    GlobalService::Instance().bgIdxMoodChange = index;
    MessageBus::Announce({MessageBusType::ChangeSprite, index});
    ChangeMoodColor(index);
}

void ThemeController::ChangeMoodColor(int idx) const {
    if (idx < 0 || idx >= std::ssize(_moodChangeColors)) return;
    MessageBus::Announce({MessageBusType::MoodColorChange, _moodChangeColors[static_cast<std::size_t>(idx)]});
}

void ThemeController::ShowBlurBG(const engine::Delegate<void()>& completed) {
    // There is no blur at this level, so completion is reported at once and a caller waiting for
    // it can go on.
    if (completed) completed();
}

// --- other news

void ThemeController::OnReplay(const ReplaySignal&) {
    if (bgSprite) bgSprite->sprite = _spriteBgInitial;
}

void ThemeController::OnSyncLineChanged(const Message&) { PutLineInPlace(); }

void ThemeController::OnFeverModeActivate(const Message& message) {
    const auto* color = message.data.Find<engine::Color>();
    // The colour is required even when lines are swapped and its value goes unused; a message
    // without one changes nothing.
    if (!color) return;
    if (!shouldSwitchLine) {
        if (bgSprite) bgSprite->color = *color;
        return;
    }
    // If GridLight could not be loaded there is nothing to swap in, so the normal lines stay
    // visible.
    if (feverLine.empty()) return;
    // The message carries no on or off, so each one flips the state: the first shows the fever
    // lines and hides the normal ones, the second reverses that.
    showsFeverLines_ = !showsFeverLines_;
    for (const auto& line : feverLine) line->SetActive(showsFeverLines_);
    for (const auto& line : normalLine) line->SetActive(!showsFeverLines_);
}

void ThemeController::OnCreativeThemeChange(const Message& message) {
    const auto* look = message.data.Find<CreativeThemeChangeEventData>();
    if (!look) return;
    const std::array tried{look->background_0, look->background_1, look->background_2, look->background_3,
                           look->background_4};
    // Only existing slots are replaced, at most five, and an empty entry keeps the theme's own
    // picture. A theme with three backgrounds ignores background_3 and background_4.
    for (std::size_t i = 0; i < std::min(tried.size(), moodChangeBgs.size()); ++i) {
        if (tried[i]) moodChangeBgs[i] = tried[i];
    }
    // Showing the background again makes a replaced picture visible now rather than at the next
    // mood.
    ChangeBgMainSprite(GlobalService::Instance().bgIdxMoodChange);
}

}  // namespace game
