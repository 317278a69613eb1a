// Components that show off hits outside a real play.
#pragma once
#include "game/effects/designer/Tools.h"
#include "game/tiles/start/TileStart.h"

namespace engine {
class Animator;
class Label;
class Particles;
}  // namespace engine

namespace game {

// The mood by which fake notes choose their looks, 1 to 4. A tap moves it on.
class MoodManager : public TappedComponent {
public:
    engine::Ref<engine::Label> moodText;

    static int CurrentMoodLevel();
    static void SetMoodLevel(int mood);
    DESCRIBED(MoodManager, moodText)

private:
    void OnFirstFrame() override { UpdateMoodText(); }
    void OnTap() override;
    void UpdateMoodText() const;
};

// Bursts when it is tapped, the better the nearer it is to the button. Its lists have an entry for each mood.
class FakeNote : public TappedComponent {
public:
    Objects appearStates, explosionPerfect, explosionGood, explosionMiss;
    engine::Ref<engine::Entity> button;
    float DistPerfect = 5, DistGood = 12;

    void OnNoteClick();
    DESCRIBED(FakeNote, appearStates, explosionPerfect, explosionGood, explosionMiss, button, DistPerfect, DistGood)

protected:
    float DistanceToButton() const;

private:
    void OnFirstFrame() override;
    void OnTap() override { OnNoteClick(); }
};

// Bursts by itself at the button.
class FakeNoteAutoTrigger : public FakeNote {
public:
    FakeNoteAutoTrigger() { DistPerfect = 1; }
    DESCRIBED(FakeNoteAutoTrigger)

private:
    void OnFrame() override;
};

class FakeNoteMovement : public engine::Component {
public:
    float moveSpeed = 2;
    DESCRIBED(FakeNoteMovement, moveSpeed)

private:
    void OnFrame() override;
};

class FakeNoteSpawner : public engine::Component {
public:
    engine::Ref<engine::Entity> noteTemplate;
    Objects positionPool;
    float spawnInterval = 0.5f, moveSpeed = 2;

    void StartSpawning();
    void SpawnFakeNote();
    DESCRIBED(FakeNoteSpawner, noteTemplate, positionPool, spawnInterval, moveSpeed, StartSpawning, SpawnFakeNote)

private:
    void OnDisabled() override;
    engine::Routine Spawn();
    bool isSpawning = false;
};

// Counts the presses on its collider; one elsewhere ends the streak.
class ButtonClickParticle : public engine::Component {
public:
    using Groups = std::vector<engine::Ref<engine::Particles>>;
    Groups particleGroupsComboFx;  // for every tenth press, then for each threshold
    Groups particleGroupsPerfectLineTop, particleGroupsPerfectLineBottom;  // for each mood
    engine::Ref<engine::Particles> particleGroupMiss;
    std::vector<int> streakThresholds;  // ascending
    engine::Ref<engine::Entity> hitObject, missObject;
    engine::Ref<engine::Label> streakText;
    int streakCount = 0;

    void OnButtonClick();
    void OnOutsideClick();
    DESCRIBED(ButtonClickParticle, particleGroupsComboFx, particleGroupsPerfectLineTop, particleGroupsPerfectLineBottom,
              particleGroupMiss, streakThresholds, hitObject, missObject, streakText)

private:
    void OnFrame() override;
    void UpdateStreakText() const;
};

// Shows the object of the quarter of the screen that was pressed.
class ScreenClickParticles : public engine::Component {
public:
    Objects triggerObjects;
    DESCRIBED(ScreenClickParticles, triggerObjects)

private:
    void OnFrame() override;
};

// Particles where the pointer comes down, while it is dragged, and where it leaves.
class MouseControlledParticles : public engine::Component {
public:
    engine::Ref<engine::Particles> initParticle, loopParticle, endParticle;
    DESCRIBED(MouseControlledParticles, initParticle, loopParticle, endParticle)

private:
    void OnFrame() override;
    bool isDragging = false;
};

// A start tile that names the song, and bursts before the play begins.
class FakeNoteStarting : public TileStart {
public:
    Objects appearStates, explosionPerfect;
    engine::Ref<engine::Label> _songName, _authorName;
    engine::Ref<engine::Animator> _animator;

    void OnPointerClick(const engine::PointerEvent& event) override;
    void PlayAfterClickFX() override {}
    void Hide() override {}
    DESCRIBED(FakeNoteStarting, appearStates, explosionPerfect, _songName, _authorName, _animator)

private:
    void OnEnabled() override {}
    void OnFirstFrame() override;
    engine::Routine FadeAndStart(engine::PointerEvent event, float burstSeconds);
    bool tapped_ = false;
};

}  // namespace game
