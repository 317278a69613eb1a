#pragma once
#include <array>

#include "engine/scene/Entity.h"
#include "game/safemode/sablestep/maps/MapController.h"

namespace engine {
class AudioSource;
class Timeline;
}  // namespace engine

namespace game::sablestep {

class CameraController;
class PlayerController;
class ScoreController;

inline constexpr int kLanes = 5;
inline constexpr const char *kAttackGround = "attack-ground", *kAttackWall = "attack-wall";  // tags of attacks

// Spawns the attacks that the fight's timeline calls for, and ends the fight.
class CombatController final : public engine::Component {
public:
    engine::Ref<MapController> baseMap;
    std::vector<engine::Ref<engine::Entity>> attackStartingPositions, attackTargetPositions;  // of each lane
    engine::Ref<engine::Entity> attackGroundPrefab, attackWidePrefab, attackFullPrefab, attackWallPrefab,
        attackGroundRedPrefab, attackWallRedPrefab, attackGroundScaryRedPrefab, attackWallScaryRedPrefab;

    GameModeCombatStats combatStats;  // set by the difficulty

    int currentflash = 1;  // which flash the next returned attack lights, counted from 1
    std::vector<engine::Ref<engine::Entity>> flashesCounterArt;
    engine::Ref<engine::AudioSource> musicSource;
    bool modApprentice = false, modSuddendeath = false, modPhantoms = false;
    float laserTimeBetweenSpawn = 0, laserStartTimeBetweenSpawns = 0.12f;
    engine::Ref<engine::Timeline> combatTimeline;
    engine::Ref<ScoreController> scoreController;
    engine::Ref<PlayerController> playerController;
    engine::Ref<CameraController> cameraController;
    engine::Event<> attacked;  // an attack has started

    void InitData();
    void ReadMods();  // takes the modifiers chosen in the menu

    // --- called by the timelines
    void AttackGround(int lane);
    void AttackGroundRed(int lane);
    void AttackGroundScaryRed(int lane);
    void AttackWall(int lane);
    void AttackWallRed(int lane);
    void AttackWallScaryRed(int lane);
    void AttackWide(int lane);
    void AttackFull();
    void StartLaser(int lane) { SetLaser(lane, true); }
    void StopLaser(int lane) { SetLaser(lane, false); }
    void WinPlay();

    void SpawnAttack(int lane, engine::Vec3 rotation, engine::Ref<engine::Entity> prefab);
    void AttackLaser(int lane);
    void FlashCounterArt();
    void GameOver();
    DESCRIBED(CombatController, baseMap, attackStartingPositions, attackTargetPositions, attackGroundPrefab,
              attackWidePrefab, attackFullPrefab, attackWallPrefab, attackGroundRedPrefab, attackWallRedPrefab,
              attackGroundScaryRedPrefab, attackWallScaryRedPrefab, currentflash, flashesCounterArt, musicSource,
              laserStartTimeBetweenSpawns, attacked, AttackGround, AttackGroundRed, AttackGroundScaryRed, AttackWall,
              AttackWallRed, AttackWallScaryRed, AttackWide, AttackFull, StartLaser, StopLaser, WinPlay)

private:
    void OnCreated() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    bool LaserOn(int lane) const { return lane >= 0 && lane < kLanes && lasers_[static_cast<std::size_t>(lane)]; }
    void SetLaser(int lane, bool on);
    void ShowFlashes(std::span<const engine::Ref<engine::Entity>> flashes, bool on) const;
    engine::Routine FlashOff();
    void EndFight();

    std::array<bool, kLanes> lasers_{};
    engine::Started flashing_;
};

}  // namespace game::sablestep
