#pragma once
#include "engine/time/Task.h"
#include "engine/video/MoviePlayer.h"

namespace engine {

class VideoDecoder;

// Plays the pictures of an MP4 or WebM file into a texture. Opening and seeking happen on a worker thread.
//
//     "RawImage": {}, "VideoPlayer": { "loops": true }        player.Open(TheDataFolder().PathOf("videos/7.mp4"));
class VideoPlayer final : public MoviePlayer {
public:
    void Open(std::string file);  // answers by `prepared` or `failed`, on a later frame
    void Seek(double seconds);
    DESCRIBED(VideoPlayer, Open, Seek)

private:
    bool ShowAt(double seconds) override;
    void Release() override;
    Task<> Load(std::string file, double seconds);
    std::shared_ptr<VideoDecoder> decoder_;  // null while a worker has it
    int request_ = 0;
};

}  // namespace engine
