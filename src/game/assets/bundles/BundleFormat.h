#pragma once
// The file format of asset bundles. It needs nothing of the engine, because the tool that packs them is built from it.
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace game::BundleFormat {

struct Entry {
    std::string name;
    std::string type;  // "picture", "template", "sound" or "text"
    std::string bytes;
    friend bool operator==(const Entry&, const Entry&) = default;
};

// "NBDL", the number of entries, then name, type and bytes of each behind their lengths; all numbers are 32 bits,
// little-endian.
std::string Pack(const std::vector<Entry>& entries);
std::optional<std::vector<Entry>> Unpack(std::string_view archive);  // nothing for one that is cut or is none

// Masks the first bytes with the bundle's name, or unmasks them: it is its own inverse.
void Crypt(std::string& source, std::string_view key);

// The file format of the LZMA SDK.
std::string Compress(std::string_view plain);
std::optional<std::string> DeCompress(std::string_view packed);  // nothing for what is cut, damaged or too large

}  // namespace game::BundleFormat
