#pragma once

// Whole packed files as they were before. Nothing for what is cut, damaged, or larger than 64 MB when unpacked. Answers
// of the web need none of this: those are unpacked as they arrive.
namespace game::Decompression {

std::optional<std::string> DecompressGzip(std::string_view packed);
std::optional<std::string> DecompressDeflate(std::string_view packed);  // without any header
std::optional<std::string> DecompressBrotli(std::string_view packed);

}  // namespace game::Decompression
