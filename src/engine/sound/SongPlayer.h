#pragma once
#include "engine/sound/AudioSource.h"
#include "engine/time/Task.h"

namespace engine {

// Plays a song from a file, kept in step with the frames. It is an audio source like any other, so whatever asks the
// scene's source for its time, length or spectrum is answered by the song.
class SongPlayer : public AudioSource {
public:
    static constexpr float kSlowest = 0.5f, kFastest = 4;

    bool Open(const std::string& path);     // paused at the beginning; false when it is no song, and the old one stays
    Task<bool> OpenSoon(std::string path);  // the same by a worker; cancelled when another one is opened
    void Close();
    void SetSpeed(float speed) { SetPitch(std::clamp(speed, kSlowest, kFastest)); }
    float Speed() const { return Pitch(); }

protected:
    void OnDestroyed() override { Close(); }
    bool KeepsStep() const override { return true; }
    DESCRIBED(SongPlayer, Close)

private:
    void Take(Clip& song);
    Ref<Clip> song_;
    int asked_ = 0;  // grows whenever what an opening worker finds is no longer wanted
};

}  // namespace engine
