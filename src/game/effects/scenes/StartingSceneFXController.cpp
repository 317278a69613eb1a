#include "game/effects/scenes/StartingSceneFXController.h"

#include "engine/particles/Particles.h"
#include "engine/scene/World.h"
#include "game/assets/offload/OffloadFeaturesManager.h"
#include "game/config/app/GameInfo.h"
#include "game/effects/scenes/ActionPhaseVFXHandler.h"
#include "game/effects/scenes/StartNoteIdleFX.h"
#include "game/effects/tap/flash/SimpleTapEffect.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/engine/GameplaySignals.h"
#include "game/kit/Singleton.h"
#include "game/player/PlayerDataService.h"
#include "game/session/GamePlaySceneController.h"
#include "game/themes/shop/ThemeShop.h"
#include "game/tiles/start/TileStart.h"

namespace game {
namespace {

bool IsOn(OffloadFeatureType feature) { return Singleton::OffloadFeaturesManager().IsIncludedAndEnabled(feature); }

constexpr float kFlashSeconds = 0.5f;
constexpr engine::Color kPumpkinFlash{254 / 255.0f, 210 / 255.0f, 0, 1};

}  // namespace

void StartingSceneFXController::Construct(ThemeShop* themeShop, SignalBus* signalBus) {
    _themeShop = themeShop;
    _signalBus = signalBus;
}

void StartingSceneFXController::OnEnabled() {
    _isTutorialDone = PlayerDataService::Instance().IsTutorialDone();
    GamePlayCore& core = GamePlayCore::Instance();
    if (_themeShop) Listen(*_themeShop, _themeShop->OnThemeLoaded, {this, &StartingSceneFXController::OnSetUp});
    Listen(core, core.OnGameSetUp, {this, &StartingSceneFXController::OnSetUp});
    Listen(core, core.OnGameStart, {this, &StartingSceneFXController::OnGameStart});
    Listen(ActionPhaseVFXHandler::OnVisualShown(), {this, &StartingSceneFXController::OnVisualShown});
    Listen<ReplaySignal>(_signalBus, {*this, [this](const ReplaySignal&) { OnSetUp(); }});
}

// The start tile of a new player has a hint of its own in place of the idle effect.
bool StartingSceneFXController::MayShow() const {
    return _isTutorialDone || !IsOn(OffloadFeatureType::OnboardingHintUIX);
}

engine::Routine StartingSceneFXController::SetUpTile() {
    co_await engine::EndOfFrame();  // the session may still exchange the tile
    const GamePlayCore& core = GamePlayCore::Instance();
    _currentTileStart = core.SceneController() ? core.SceneController()->startTile : nullptr;
    if (!_currentTileStart || !MayShow() || core.isPlaying) co_return;
    if (!idle_) idle_ = engine::Copy(_startNoteIdleFX->Owner(), &Owner()).Get<StartNoteIdleFX>();
    idle_->ResetIdleStartingText();
    idle_->StopAndClear();
    _currentTileStart->InitIdleFx(*idle_);
    if (isRevealed_ || !IsOn(OffloadFeatureType::ActionPhaseVFX)) OnVisualShown();
    else _currentTileStart->ToggleInteractableState(false);
}

void StartingSceneFXController::OnVisualShown() {
    isRevealed_ = true;
    if (_currentTileStart) _currentTileStart->ToggleInteractableState(true);
    if (idle_) idle_->Play();
}

void StartingSceneFXController::OnGameStart(int loop) {
    if (!MayShow()) return;
    if (idle_) idle_->StopAndClear();
    if (idle_ && !_isTutorialDone) engine::Destroy(idle_->Owner());
    if (_currentTileStart && loop == 0) FlashStartTile();  // later rounds begin without it
}

void StartingSceneFXController::FlashStartTile() {
    auto& flash = *engine::Copy(_startTapEffect->Owner(), _effectParent ? _effectParent.Get() : &Owner())
                       .Get<GamePlayTapEffect>();
    flash.SetUp(_currentTileStart->sprite.Get());
    auto* simple = dynamic_cast<SimpleTapEffect*>(&flash);
    if (simple && _themeShop && _themeShop->GetCurrentThemeID() == "HALLOWEEN") simple->SetFlashColor(kPumpkinFlash);
    flash.OnComplete += [](GamePlayTapEffect& done) { engine::Destroy(done.Owner()); };
    flash.PlayEffect(kFlashSeconds);
    if (auto* light = flash.Owner().GetBelow<engine::Particles>()) light->Play();
}

}  // namespace game
