#pragma once
extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libswscale/swscale.h>
}

namespace engine {

// FFmpeg's functions, as they are called elsewhere too. They stand here because its libraries, with some sixty others
// that those need, are opened by the first call: to load them with the game would delay the first picture.
void* FindInFFmpeg(const char* function);  // from any thread; throws when it is not installed

template <class F>
class FFmpegFunction;
template <class Result, class... Arguments>
class FFmpegFunction<Result(Arguments...)> {
public:
    explicit constexpr FFmpegFunction(const char* name) : name_(name) {}
    Result operator()(Arguments... arguments) const {
        return reinterpret_cast<Result (*)(Arguments...)>(FindInFFmpeg(name_))(arguments...);
    }

private:
    const char* name_;
};

#define FFMPEG_FUNCTION(name) inline constexpr FFmpegFunction<decltype(::name)> name(#name);
FFMPEG_FUNCTION(av_dict_free)
FFMPEG_FUNCTION(av_dict_set)
FFMPEG_FUNCTION(av_find_best_stream)
FFMPEG_FUNCTION(av_frame_alloc)
FFMPEG_FUNCTION(av_frame_free)
FFMPEG_FUNCTION(av_log_set_level)
FFMPEG_FUNCTION(av_packet_alloc)
FFMPEG_FUNCTION(av_packet_free)
FFMPEG_FUNCTION(av_packet_unref)
FFMPEG_FUNCTION(av_read_frame)
FFMPEG_FUNCTION(av_seek_frame)
FFMPEG_FUNCTION(av_strerror)
FFMPEG_FUNCTION(avcodec_alloc_context3)
FFMPEG_FUNCTION(avcodec_flush_buffers)
FFMPEG_FUNCTION(avcodec_free_context)
FFMPEG_FUNCTION(avcodec_open2)
FFMPEG_FUNCTION(avcodec_parameters_to_context)
FFMPEG_FUNCTION(avcodec_receive_frame)
FFMPEG_FUNCTION(avcodec_send_packet)
FFMPEG_FUNCTION(avformat_close_input)
FFMPEG_FUNCTION(avformat_find_stream_info)
FFMPEG_FUNCTION(avformat_open_input)
FFMPEG_FUNCTION(sws_freeContext)
FFMPEG_FUNCTION(sws_getCachedContext)
FFMPEG_FUNCTION(sws_scale)
#undef FFMPEG_FUNCTION

}  // namespace engine
