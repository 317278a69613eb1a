#include "game/safemode/sablestep/fight/CombatController.h"

#include "engine/draw/Camera.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/files/Preferences.h"
#include "engine/motion/timelines/Timeline.h"
#include "engine/sound/AudioSource.h"
#include "game/safemode/sablestep/fight/AttackController.h"
#include "game/safemode/sablestep/fight/CameraController.h"
#include "game/safemode/sablestep/fight/ScoreController.h"
#include "game/safemode/sablestep/player/PlayerController.h"

namespace game::sablestep {
namespace {

constexpr float kGroundTilt = 50;  // degrees about x: ground attacks lie on the board

// The lanes spread towards the player, so attacks on the outer ones are tilted.
engine::Vec3 Leaning(float tilt, int lane) {
    const bool isLane = lane >= 0 && lane < kLanes;
    return isLane ? engine::Vec3(tilt, 0, lane - 2) : engine::Vec3(0);
}
engine::Vec3 Upright(int lane) { return Leaning(0, lane); }
engine::Vec3 Lying(int lane) { return Leaning(kGroundTilt, lane); }

}  // namespace

// ---------------------------------------------------------------- the start of a fight
void CombatController::OnCreated() {
    playerController = engine::TheWorld().FindAny<PlayerController>(engine::Inactive::Include);
    combatTimeline = Owner().Get<engine::Timeline>();
    InitData();
}

void CombatController::InitData() {
    const engine::Ref<GameModeDataAsset> data = baseMap ? baseMap->CurrentModeDataAsset : nullptr;
    if (!data) return;  // opened without the menu: what the scene says stays
    combatStats = data->combatStats;
    if (combatTimeline) combatTimeline->SetAsset(combatStats.timelineAsset);
    if (playerController) playerController->playerStats = data->playerStats;
    else engine::LogError("PlayerController is null");
}

void CombatController::ReadMods() {
    const engine::Preferences& kept = engine::ThePreferences();
    modApprentice = kept.Bool("current-mod-apprentice");
    modSuddendeath = kept.Bool("current-mod-hardcore");
    modPhantoms = kept.Bool("current-mod-phantoms");
}

void CombatController::OnFirstFrame() {
    scoreController = Owner().Get<ScoreController>();
    if (engine::Camera* camera = engine::Camera::Main()) cameraController = camera->Owner().Get<CameraController>();
    if (musicSource)
        musicSource->SetVolume(musicSource->Volume() * engine::ThePreferences().Float("config-volumebgm", 1));
}

// ---------------------------------------------------------------- attacks
void CombatController::AttackGround(int lane) { SpawnAttack(lane, Lying(lane), attackGroundPrefab); }
void CombatController::AttackGroundRed(int lane) { SpawnAttack(lane, Lying(lane), attackGroundRedPrefab); }
void CombatController::AttackGroundScaryRed(int lane) { SpawnAttack(lane, Lying(lane), attackGroundScaryRedPrefab); }
void CombatController::AttackWall(int lane) { SpawnAttack(lane, Upright(lane), attackWallPrefab); }
void CombatController::AttackWallRed(int lane) { SpawnAttack(lane, Upright(lane), attackWallRedPrefab); }
void CombatController::AttackWallScaryRed(int lane) { SpawnAttack(lane, Upright(lane), attackWallScaryRedPrefab); }
void CombatController::AttackWide(int lane) {
    const bool fits = lane >= 1 && lane <= 3;  // a wide attack needs a lane on either side
    SpawnAttack(lane, fits ? Lying(lane) : engine::Vec3(0), attackWidePrefab);
}
void CombatController::AttackFull() { SpawnAttack(2, Lying(2), attackFullPrefab); }

void CombatController::SpawnAttack(int lane, engine::Vec3 rotation, engine::Ref<engine::Entity> prefab) {
    const auto index = static_cast<std::size_t>(lane);
    const engine::Vec3 start = attackStartingPositions.at(index)->Position();
    engine::TheWorld().Copy(*prefab, &Owner(), [&](engine::Entity& attack) {
        attack.SetPosition(start);
        attack.SetLocalAngles(rotation);
        auto& flight = *attack.Get<AttackController>();
        flight.combatController = *this;
        flight.attackLane = lane;
        flight.targetPosition = attackTargetPositions.at(index)->Position();
        flight.laser = LaserOn(lane);
        flight.attacking = true;
        if (!flight.red) flight.Tint(combatStats.attackColor);
    });
    attacked();
}

// ---------------------------------------------------------------- lasers
void CombatController::SetLaser(int lane, bool on) {
    if (lane >= 0 && lane < kLanes) lasers_[static_cast<std::size_t>(lane)] = on;
}

void CombatController::OnFrame() {
    if (!playerController || !playerController->playing) return;
    for (int lane = 0; lane < kLanes; ++lane) {
        if (LaserOn(lane)) AttackLaser(lane);
    }
}

// One countdown for all lanes: two lasers run it down twice as fast, and take turns.
void CombatController::AttackLaser(int lane) {
    if (laserTimeBetweenSpawn <= 0) {
        AttackGround(lane);
        laserTimeBetweenSpawn = laserStartTimeBetweenSpawns;
    } else {
        laserTimeBetweenSpawn -= engine::TheClock().delta;
    }
}

// ---------------------------------------------------------------- the light of a returned attack
void CombatController::ShowFlashes(std::span<const engine::Ref<engine::Entity>> flashes, bool on) const {
    for (const engine::Ref<engine::Entity>& flash : flashes) {
        if (!flash) continue;
        if (auto* own = flash->Get<engine::SpriteRenderer>()) own->SetEnabled(on);
        for (engine::Entity* child : flash->Children()) {
            if (auto* sprite = child->Get<engine::SpriteRenderer>()) sprite->SetEnabled(on);
        }
    }
}

void CombatController::FlashCounterArt() {
    if (currentflash < 1 || flashesCounterArt.size() < static_cast<std::size_t>(currentflash)) return;
    ShowFlashes(std::span(flashesCounterArt).subspan(static_cast<std::size_t>(currentflash) - 1, 1), true);
    flashing_.End();
    flashing_ = Start(FlashOff());
}
engine::Routine CombatController::FlashOff() {
    co_await engine::Seconds(0.1);
    ShowFlashes(flashesCounterArt, false);
}

// ---------------------------------------------------------------- its end
void CombatController::EndFight() {
    if (combatTimeline) combatTimeline->Stop();
    if (cameraController) cameraController->ZoomOnSablestep();
}

void CombatController::GameOver() {
    EndFight();
    if (musicSource) {
        musicSource->Stop();
        musicSource->SetVolume(0);
    }
    lasers_.fill(false);
    for (const char* tag : {kAttackWall, kAttackGround}) {
        for (engine::Entity* attack : engine::TheWorld().FindByTag(tag)) engine::Destroy(*attack);
    }
}

void CombatController::WinPlay() {
    if (playerController->death) return;  // the first result stands
    EndFight();
    // The last attacks are still on the screen, but past the player or on their way back: they belong to the result.
    const float playerY = playerController->Owner().Position().y;
    for (AttackController* attack : engine::TheWorld().FindAll<AttackController>()) {
        if (attack->countered || attack->hit || attack->Owner().Position().y < playerY) attack->Report();
    }
    if (scoreController) scoreController->PrepareWin();
    playerController->PrepareWin();
}

}  // namespace game::sablestep
