/*
 * Keeps the state of a play: its speeds, its counters and the tile counts at which stars and
 * crowns are reached. ResetNewGame clears the counters, finds the star thresholds unless the play
 * is a challenge, and sets the speed before the camera speed, which is computed from it. The song
 * and the kind of play come from GlobalService.
 */
#include "game/tiles/NoctaviaGameplayData.h"

#include "engine/draw/Screen.h"
#include "game/kit/logging/LogV2.h"
#include "game/legacy/InGameUIControllerSyncOp3.h"
#include "game/player/GlobalService.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {

bool NoctaviaGameplayData::IsChallengeMode() { return GlobalService::Instance().IsChallengeMode(); }

void NoctaviaGameplayData::SetSpeed(float speed) {
    speed_ = speed;
    LogV2::Log("Set speed: " + std::to_string(speed));
}

float NoctaviaGameplayData::TrackSpeed() const {
    const SongPtr song = GlobalService::Instance().CurrentSongPlay();
    const std::vector<float>& speeds = song->SongTrackSpeed();
    // The track wraps around the list: with 3 speeds, track 4 takes speeds[1]. A song without
    // speeds runs at 1.
    return speeds.empty() ? 1 : speeds[static_cast<std::size_t>(inGameTrack) % speeds.size()];
}
float NoctaviaGameplayData::GetSpeedSoundTrack() const { return TrackSpeed() * speed_; }

// Wide screens show less of the field, which passes more slowly.
void NoctaviaGameplayData::SetCameraSpeed() {
    constexpr float kUsualShape = 0.5625f;
    const engine::Vec2 screen = engine::TheScreen().Size();
    // On a 1080 by 1920 screen this is 1 and nothing changes. At 3:4 it is 0.75 / 0.5625 = 1.33,
    // so the speed is multiplied by 0.75. Narrower screens are not sped up.
    const float wider = screen.x / screen.y / kUsualShape;
    const float screenSpeed = wider > 1 ? 1 / wider : 1;
    const float distance = GlobalService::Instance().CurrentSongPlay()->beginDistanceBySecond;
    cameraSpeed = distance * GetSpeedSoundTrack() * screenSpeed;
    if (currentThemes) currentThemes->OnChangeCameraSpeed(cameraSpeed);
    LogV2::Log("BeginDistanceBySeconds: " + std::to_string(distance) + " CameraSpeed:" + std::to_string(cameraSpeed) +
               " Speed: " + std::to_string(speed_) + " speedTrack: " + std::to_string(TrackSpeed()) +
               " screenSpeed: " + std::to_string(screenSpeed));
}

int NoctaviaGameplayData::GetNumTileTillNextStar() const {
    const int last = static_cast<int>(pointToNextStar.size()) - 1;
    // The last entry has no successor: with seven entries, stars 0 to 5 get an answer and 6 gives
    // -1.
    if (star_ < 0 || star_ >= last) return -1;
    return pointToNextStar[static_cast<std::size_t>(star_) + 1] - inGamePointPress;
}

int NoctaviaGameplayData::GetIndexOfCouple(int lane) {
    constexpr std::array kPartners{2, 3, 0};
    // Lanes 0, 1 and 2 give 2, 3 and 0; any other value, 3 included, gives 1.
    return lane >= 0 && lane < 3 ? kPartners[static_cast<std::size_t>(lane)] : 1;
}

void NoctaviaGameplayData::ResetNewGame() {
    LogV2::Log("ResetNewGame");
    timeInGamePlay = 0;
    inGamePointPress = inGameTrack = star_ = 0;
    if (!IsChallengeMode()) FindStars();
    SetSpeed(GlobalService::Instance().CurrentSongPlay()->gameSpeedBegin);
    SetCameraSpeed();
}

// At the last note of each part of the song, then once more with each round. Charts without such notes have no stars.
void NoctaviaGameplayData::FindStars() {
    std::vector<int> ends;
    for (std::size_t i = 0; i < notesData.size(); ++i) {
        // Only positive even events mark the end of a part.
        if (notesData[i]->noteEvent > 0 && notesData[i]->noteEvent % 2 == 0) ends.push_back(static_cast<int>(i));
    }
    pointToNextStar = {};
    if (ends.size() >= 3) {
        // Ends at 100, 200 and 300 give 0, 100, 200, 300, 400, 600, 900, so the crowns lie beyond
        // the third end. Further ends are ignored.
        pointToNextStar = {0, ends[0], ends[1], ends[2], ends[0] + ends[2], 2 * ends[2], 3 * ends[2]};
    }
    GlobalService& global = GlobalService::Instance();
    // An online play stops here, with its thresholds set but the bonus box event and its counter
    // untouched.
    if (global.playmode == GAME_PLAY_MODE::ONLINE) return;
    if (auto* inGame = engine::TheWorld().FindAny<InGameUIControllerSyncOp3>()) inGame->ActiveBonusBoxEvent();
    global.boxEventInGame = 0;
}

}  // namespace game
