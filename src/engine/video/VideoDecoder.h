#pragma once
#include "engine/draw/Pixels.h"

struct AVCodecContext;
struct AVFormatContext;
struct AVFrame;
struct AVPacket;
struct SwsContext;

namespace engine {

// The pictures of an MP4 or WebM file, by FFmpeg. Any one thread at a time may use it.
class VideoDecoder {
public:
    explicit VideoDecoder(const std::string& file);  // throws when it cannot show a first picture
    ~VideoDecoder();

    double Length() const { return length_; }
    bool AdvanceTo(double seconds);  // whether another picture is due; throws when the file is damaged
    Pixels Picture();

private:
    struct Free {
        void operator()(AVCodecContext* codec) const;
        void operator()(AVFormatContext* format) const;
        void operator()(AVFrame* frame) const;
        void operator()(AVPacket* packet) const;
        void operator()(SwsContext* scaler) const;
    };
    bool Decode(AVFrame& frame);  // false at the end
    double TimeOf(const AVFrame& frame) const;
    void Seek(double seconds);

    std::unique_ptr<AVFormatContext, Free> format_;
    std::unique_ptr<AVCodecContext, Free> codec_;
    std::unique_ptr<AVFrame, Free> shown_, next_;
    std::unique_ptr<AVPacket, Free> packet_;
    std::unique_ptr<SwsContext, Free> scaler_;
    int stream_ = 0;
    double length_ = 0, asked_ = 0;
    bool hasNext_ = false;
};

}  // namespace engine
