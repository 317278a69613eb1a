#pragma once
#include "game/charts/Difficulty.h"
#include "game/charts/NoteData.h"
#include "game/kit/singletons/SingletonOf.h"
#include "game/tiles/older/ActionPhaseBGMainGameController.h"

namespace engine {
class Clip;
}

namespace game {

// A play as the older play scene keeps it; the whole game asks it whether the play is a challenge.
class NoctaviaGameplayData : public SingletonOf<NoctaviaGameplayData> {
public:
    Difficulty difficult = Difficulty::Advanced;
    NoteList notesData;
    engine::Ref<engine::Clip> backgroundTrack;
    engine::Ref<ActionPhaseBGMainGameController> currentThemes;  // hears of the notes
    float timeInGamePlay = 0;
    int inGamePointPress = 0;  // tiles pressed
    int inGameTrack = 0;       // the part of the song that is played
    float cameraSpeed = 0;
    std::array<int, 7> pointToNextStar{};  // tiles pressed until each star and crown

    static bool IsChallengeMode();
    int Star() const { return star_; }
    void SetStar(int star) { star_ = std::min(star, 6); }
    float Speed() const { return speed_; }
    void SetSpeed(float speed);
    float GetSpeedSoundTrack() const;
    void SetCameraSpeed();
    int GetNumTileTillNextStar() const;     // -1 when there is none
    static int GetIndexOfCouple(int lane);  // the lane it is paired with
    void ResetNewGame();

    // In any of the forms that the background knows.
    template <class... How>
    void NoteTouch(How&&... how) const {
        if (currentThemes) currentThemes->NoteTouched(std::forward<How>(how)...);
    }
    void NoteEnded(int note) const {
        if (currentThemes) currentThemes->NoteEnded(note);
    }

private:
    float TrackSpeed() const;
    void FindStars();
    int star_ = 0;
    float speed_ = 0;
};

}  // namespace game
