#include "game/assets/bundles/BundleFormat.h"

#include <lzma.h>

#include <algorithm>
#include <array>
#include <cstdint>
#include <stdexcept>

namespace game::BundleFormat {
namespace {

constexpr std::string_view kMagic = "NBDL";
constexpr std::size_t kMostMasked = 1024;
constexpr std::size_t kLargest = 256 << 20;  // bytes of a bundle, and of the memory that its decoder may take

void Append(std::string& to, std::size_t number) {
    for (int shift = 0; shift < 32; shift += 8) to += static_cast<char>(number >> shift);
}

std::optional<std::size_t> TakeNumber(std::string_view& from) {
    if (from.size() < 4) return {};
    std::size_t number = 0;
    for (std::size_t i = 0; i < 4; ++i) number |= std::size_t{static_cast<std::uint8_t>(from[i])} << 8 * i;
    from.remove_prefix(4);
    return number;
}

bool TakeText(std::string_view& from, std::string& text) {
    const std::optional<std::size_t> length = TakeNumber(from);
    if (!length || *length > from.size()) return false;
    text = from.substr(0, *length);
    from.remove_prefix(*length);
    return true;
}

// Only the stream's end is a success: a cut file merely stops making progress.
std::optional<std::string> Run(lzma_stream& stream, std::string_view input) {
    stream.next_in = reinterpret_cast<const std::uint8_t*>(input.data());
    stream.avail_in = input.size();
    std::string output;
    std::array<std::uint8_t, 1 << 16> buffer;
    lzma_ret result = LZMA_OK;
    while (result == LZMA_OK && output.size() <= kLargest) {
        stream.next_out = buffer.data();
        stream.avail_out = buffer.size();
        result = lzma_code(&stream, LZMA_FINISH);
        output.append(reinterpret_cast<const char*>(buffer.data()), buffer.size() - stream.avail_out);
    }
    lzma_end(&stream);
    if (result != LZMA_STREAM_END) return {};
    return output;
}

}  // namespace

std::string Pack(const std::vector<Entry>& entries) {
    std::string archive(kMagic);
    Append(archive, entries.size());
    for (const Entry& entry : entries) {
        for (const std::string* text : {&entry.name, &entry.type, &entry.bytes}) {
            Append(archive, text->size());
            archive += *text;
        }
    }
    return archive;
}

std::optional<std::vector<Entry>> Unpack(std::string_view archive) {
    if (!archive.starts_with(kMagic)) return {};
    archive.remove_prefix(kMagic.size());
    const std::optional<std::size_t> count = TakeNumber(archive);
    if (!count) return {};
    std::vector<Entry> entries;
    while (entries.size() < *count) {
        Entry& entry = entries.emplace_back();
        if (!TakeText(archive, entry.name) || !TakeText(archive, entry.type) || !TakeText(archive, entry.bytes))
            return {};
    }
    return entries;
}

void Crypt(std::string& source, std::string_view key) {
    for (std::size_t i = 0; i < std::min({source.size(), key.size(), kMostMasked}); ++i) {
        source[i] ^= key[i] == '/' || key[i] == '\\' ? '-' : key[i];
    }
}

std::string Compress(std::string_view plain) {
    lzma_options_lzma options;
    lzma_lzma_preset(&options, 2);  // a dictionary of 2 MB: pictures and sounds gain nothing from more
    lzma_stream stream = LZMA_STREAM_INIT;
    if (lzma_alone_encoder(&stream, &options) != LZMA_OK) throw std::runtime_error("LZMA cannot be started");
    return Run(stream, plain).value();
}

std::optional<std::string> DeCompress(std::string_view packed) {
    lzma_stream stream = LZMA_STREAM_INIT;
    if (lzma_alone_decoder(&stream, kLargest) != LZMA_OK) return {};
    return Run(stream, packed);
}

}  // namespace game::BundleFormat
