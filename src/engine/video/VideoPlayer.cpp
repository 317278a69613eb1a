/*
 * Moves the decoder between the player and a worker: Load takes it along, or lets the worker open
 * a new one, and puts it back with the first picture to show. Between loads, ShowAt uses it
 * directly. request_ numbers the loads, so that a result overtaken by a later load or a Release is
 * dropped.
 */
#include "engine/video/VideoPlayer.h"

#include "engine/files/FileWriter.h"
#include "engine/time/Workers.h"
#include "engine/video/VideoDecoder.h"

namespace engine {

void VideoPlayer::Open(std::string file) {
    Close();
    Load(std::move(file), 0);
}

void VideoPlayer::Seek(double seconds) {
    if (decoder_) Load({}, std::clamp(seconds, 0.0, Length()));
}

Task<> VideoPlayer::Load(std::string file, double seconds) {
    struct Loaded {
        std::shared_ptr<VideoDecoder> decoder;
        Pixels picture;
    };
    const int request = ++request_;
    // Moving the decoder out leaves decoder_ null, which keeps ShowAt and Seek off it while the
    // worker runs.
    auto work = [file, seconds, decoder = std::move(decoder_), writer = &TheFileWriter()]() mutable {
        if (writer->Unwritten(file)) writer->Flush();  // a download that is still on its way to the disk
        if (!decoder) decoder = std::make_shared<VideoDecoder>(file);
        decoder->AdvanceTo(seconds);
        return Loaded{decoder, decoder->Picture()};
    };
    Loaded loaded;
    std::string error;
    try {
        loaded = co_await TheWorkers().Run(std::move(work));
    } catch (const std::runtime_error& e) { error = e.what(); }
    if (request != request_) co_return;
    // No decoder means that the work threw, and error holds the reason.
    if (!loaded.decoder) co_return Fail(error);
    decoder_ = loaded.decoder;
    time_ = seconds;
    if (IsPrepared()) Show(std::move(loaded.picture));
    else Begin(decoder_->Length(), std::move(loaded.picture));
}

bool VideoPlayer::ShowAt(double seconds) {
    try {
        if (decoder_ && decoder_->AdvanceTo(seconds)) Show(decoder_->Picture());
        return true;
    } catch (const std::runtime_error&) { return false; }
}

void VideoPlayer::Release() {
    ++request_;
    decoder_.reset();
}

}  // namespace engine
