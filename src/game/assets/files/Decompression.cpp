#include "game/assets/files/Decompression.h"

#include <brotli/decode.h>
#include <zlib.h>

namespace game::Decompression {
namespace {

constexpr std::size_t kLargest = 64 << 20, kStep = 256 << 10;

enum class Progress : std::uint8_t { More, Done, Failed };

// `decode` writes to the given place and answers how much room it left.
std::optional<std::string> Collect(engine::FunctionRef<Progress(std::uint8_t* to, std::size_t& room)> decode) {
    std::string plain;
    while (plain.size() < kLargest) {
        const std::size_t done = plain.size();
        std::size_t room = kStep;
        plain.resize(done + kStep);
        const Progress progress = decode(reinterpret_cast<std::uint8_t*>(plain.data() + done), room);
        plain.resize(plain.size() - room);
        if (progress == Progress::Done) return plain;
        if (progress == Progress::Failed || room == kStep) return {};
    }
    return {};
}

std::optional<std::string> Inflate(std::string_view packed, int windowBits) {
    z_stream stream{};
    if (inflateInit2(&stream, windowBits) != Z_OK) return {};
    const std::unique_ptr<z_stream, decltype(&inflateEnd)> end(&stream, &inflateEnd);
    stream.next_in = reinterpret_cast<std::uint8_t*>(const_cast<char*>(packed.data()));
    stream.avail_in = static_cast<unsigned>(packed.size());
    return Collect([&](std::uint8_t* to, std::size_t& room) {
        stream.next_out = to;
        stream.avail_out = static_cast<unsigned>(room);
        const int state = inflate(&stream, Z_NO_FLUSH);
        room = stream.avail_out;
        return state == Z_STREAM_END ? Progress::Done : state == Z_OK ? Progress::More : Progress::Failed;
    });
}

}  // namespace

std::optional<std::string> DecompressGzip(std::string_view packed) { return Inflate(packed, 16 + MAX_WBITS); }
std::optional<std::string> DecompressDeflate(std::string_view packed) { return Inflate(packed, -MAX_WBITS); }

std::optional<std::string> DecompressBrotli(std::string_view packed) {
    const std::unique_ptr<BrotliDecoderState, decltype(&BrotliDecoderDestroyInstance)> decoder(
        BrotliDecoderCreateInstance(nullptr, nullptr, nullptr), &BrotliDecoderDestroyInstance);
    const auto* from = reinterpret_cast<const std::uint8_t*>(packed.data());
    std::size_t left = packed.size();
    return Collect([&](std::uint8_t* to, std::size_t& room) {
        const BrotliDecoderResult result =
            BrotliDecoderDecompressStream(decoder.get(), &left, &from, &room, &to, nullptr);
        return result == BROTLI_DECODER_RESULT_SUCCESS             ? Progress::Done
               : result == BROTLI_DECODER_RESULT_NEEDS_MORE_OUTPUT ? Progress::More
                                                                   : Progress::Failed;
    });
}

}  // namespace game::Decompression
