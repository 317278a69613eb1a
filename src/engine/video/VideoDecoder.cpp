/*
 * Opens a video file with FFmpeg, restricted to local files of a few containers, and turns its
 * pictures into RGBA pixels. The decoder stays one picture ahead: shown_ is what Picture()
 * converts, next_ is what follows it, and AdvanceTo swaps the two once the time of next_ is
 * reached. Small steps forward decode on; steps back or far ahead go through Seek first. FFmpeg
 * errors become exceptions by way of Need.
 */
#include "engine/video/VideoDecoder.h"

#include "engine/video/FFmpeg.h"

namespace engine {
namespace {

// Measured between two asked times: from 2.0 to 3.5 is a step of 1.5, which seeks, while 2.0 to
// 2.04 decodes on.
constexpr double kFarAhead = 1;  // seconds from which seeking beats decoding
constexpr std::int64_t kMostPixels = 4096 * 4096;

// Results that are not negative pass through, so a call that returns an index, such as the search
// for the stream, can be wrapped too.
int Need(int result) {
    if (result >= 0) return result;
    char why[AV_ERROR_MAX_STRING_SIZE];
    av_strerror(result, why, sizeof why);
    throw std::runtime_error(why);
}

// Videos come from outside: a playlist in a video's place could otherwise open any file or address.
AVFormatContext* OpenFile(const std::string& file) {
    av_log_set_level(AV_LOG_QUIET);
    AVDictionary* options = nullptr;
    av_dict_set(&options, "protocol_whitelist", "file", 0);
    av_dict_set(&options, "format_whitelist", "mov,mp4,matroska,webm", 0);
    AVFormatContext* format = nullptr;
    // The prefix makes FFmpeg take the rest as a path, even when the name itself holds a colon.
    const int result = avformat_open_input(&format, ("file:" + file).c_str(), nullptr, &options);
    av_dict_free(&options);
    // Only after the options are freed, as this may throw. A failed open has already freed the
    // format.
    Need(result);
    return format;
}

}  // namespace

// FFmpeg's free functions take the address of a pointer in order to null it; here that is only the
// parameter's copy.
void VideoDecoder::Free::operator()(AVCodecContext* codec) const { avcodec_free_context(&codec); }
void VideoDecoder::Free::operator()(AVFormatContext* format) const { avformat_close_input(&format); }
void VideoDecoder::Free::operator()(AVFrame* frame) const { av_frame_free(&frame); }
void VideoDecoder::Free::operator()(AVPacket* packet) const { av_packet_free(&packet); }
void VideoDecoder::Free::operator()(SwsContext* scaler) const { sws_freeContext(scaler); }

VideoDecoder::VideoDecoder(const std::string& file)
    : format_(OpenFile(file)), shown_(av_frame_alloc()), next_(av_frame_alloc()), packet_(av_packet_alloc()) {
    Need(avformat_find_stream_info(format_.get(), nullptr));
    const AVCodec* codec = nullptr;
    stream_ = Need(av_find_best_stream(format_.get(), AVMEDIA_TYPE_VIDEO, -1, -1, &codec, 0));
    codec_.reset(avcodec_alloc_context3(codec));
    Need(avcodec_parameters_to_context(codec_.get(), format_->streams[stream_]->codecpar));
    // Before the codec is opened, so that the limit holds from the first picture on. Picture()
    // relies on it for its sizes.
    codec_->max_pixels = kMostPixels;
    Need(avcodec_open2(codec_.get(), codec, nullptr));
    // An unknown duration is a large negative number in FFmpeg, so the check below refuses it as
    // well. 12500000 units make 12.5 seconds.
    length_ = static_cast<double>(format_->duration) / AV_TIME_BASE;
    if (length_ <= 0 || !Decode(*shown_)) throw std::runtime_error("it has no pictures");
    hasNext_ = Decode(*next_);
}
VideoDecoder::~VideoDecoder() = default;

// Asks the codec for a picture first and feeds it one packet whenever it wants more. Packets of
// other streams are dropped and the loop asks again. When nothing more can be read, the null
// packet makes the codec hand out the pictures it still holds, and then report the end.
bool VideoDecoder::Decode(AVFrame& frame) {
    for (;;) {
        const int received = avcodec_receive_frame(codec_.get(), &frame);
        if (received == AVERROR_EOF) return false;
        if (received != AVERROR(EAGAIN)) return Need(received) == 0;
        av_packet_unref(packet_.get());
        if (av_read_frame(format_.get(), packet_.get()) < 0) Need(avcodec_send_packet(codec_.get(), nullptr));
        else if (packet_->stream_index == stream_) Need(avcodec_send_packet(codec_.get(), packet_.get()));
    }
}

double VideoDecoder::TimeOf(const AVFrame& frame) const {
    return static_cast<double>(frame.best_effort_timestamp) * av_q2d(format_->streams[stream_]->time_base);
}

// Stream -1 means that the time is in AV_TIME_BASE units: 2.5 seconds are 2500000. The flag lands
// on a key picture at or before the time, from where AdvanceTo decodes forward. Without the flush,
// the codec would mix in old pictures, or stay at the end once it had been drained.
void VideoDecoder::Seek(double seconds) {
    Need(av_seek_frame(format_.get(), -1, static_cast<std::int64_t>(seconds * AV_TIME_BASE), AVSEEK_FLAG_BACKWARD));
    avcodec_flush_buffers(codec_.get());
    hasNext_ = Decode(*next_);
}

bool VideoDecoder::AdvanceTo(double seconds) {
    const double step = seconds - std::exchange(asked_, seconds);
    if (step < 0 || step > kFarAhead) Seek(seconds);
    bool isNew = false;
    // With pictures at 0, 0.04 and 0.08, asking for 0.05 leaves 0.04 shown and 0.08 next. Asking
    // for 0.07 then changes nothing and returns false. After the last picture, that one stays.
    while (hasNext_ && TimeOf(*next_) <= seconds) {
        std::swap(shown_, next_);
        hasNext_ = Decode(*next_);
        isNew = true;
    }
    return isNew;
}

Pixels VideoDecoder::Picture() {
    constexpr int kOverrun = 64;  // vector code may write so far past a row
    const int width = shown_->width, height = shown_->height;
    // The call takes over the old context and either returns it or frees it for a new one, hence
    // release().
    scaler_.reset(sws_getCachedContext(scaler_.release(), width, height, static_cast<AVPixelFormat>(shown_->format),
                                       width, height, AV_PIX_FMT_RGBA, SWS_POINT, nullptr, nullptr, nullptr));
    if (!scaler_) throw std::runtime_error("its colours cannot be converted");
    Pixels pixels;
    pixels.width = width;
    pixels.height = height;
    // At the most pixels allowed this is 67108864, which an int still holds.
    const auto bytes = static_cast<std::size_t>(width * height * 4);
    pixels.rgba.resize(bytes + kOverrun);
    std::uint8_t* const planes[4] = {pixels.rgba.data()};
    const int strides[4] = {width * 4};
    sws_scale(scaler_.get(), shown_->data, shown_->linesize, 0, height, planes, strides);
    pixels.rgba.resize(bytes);
    return pixels;
}

}  // namespace engine
