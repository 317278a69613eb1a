#pragma once
#include "engine/base/Prelude.h"

namespace engine {
class Clip;
}

namespace game {

class GamePlayCore;
class TileBase;

// The song's sound, kept in step with the note clock. It runs ahead of it by DelaySync: the time it takes to be heard.
class SongSound {
public:
    static constexpr float kNever = std::numeric_limits<float>::max();

    explicit SongSound(GamePlayCore& core) : core_(core) {}

    void UpdateDelaySync();
    bool HasSound() const;
    double Length() const;  // of the clip, in its own seconds

    void BeginAnew();          // nothing of the song has been heard
    double FirstNote() const;  // where it is in the clip
    void Prepare();            // silent at the first note, as fast as the round
    void SetStartPoint();      // for the round that begins now
    void StartWhenDue();       // once
    void Pause();
    void Resume();
    // After a pause. With a tile, the clocks go to its note: the field has been moved so that it stands on the line.
    void SyncAudioTime(const TileBase* tile = nullptr);
    void Stop();

    void SetAudioTime(double time);  // seconds of the clip
    double GetAudioTime() const;     // game seconds
    double LastPosition() const;     // seconds of the clip; once it was stopped or has run out, where that was
    void SetAudioVolume(float volume);

    // A copy of the song's samples, from which the clip can be made again should it lose its own.
    bool IsClipLostData() const { return Length() < 0.1; }
    void BackupClip(const engine::Clip& clip);
    void ReloadAudioClip();

    float DelaySync = 0;
    float PlayAudioPoint = kNever;       // when the sound starts, on the note clock; kNever once it has
    float PlayAudioPointCache = kNever;  // the same, and still known once it has
    bool needSyncAudio = false;          // clocks and sound may have parted

private:
    double PositionNow() const;
    GamePlayCore& core_;
    double stoppedAt_ = 0;
    struct Backup {
        std::string name;
        std::vector<float> samples;
        int channels = 0, rate = 0;
    };
    std::optional<Backup> backup_;
};

}  // namespace game
