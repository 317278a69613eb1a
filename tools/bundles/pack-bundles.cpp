// pack-bundles FROM TO [BUNDLE FILE]...: packs every folder below FROM that holds files, and each FILE from elsewhere
// into its BUNDLE, and writes the manifest of all of them.
// Drawings are rendered to PNG on the way. A file "dependencies" names the bundles that are to be loaded with its own.
#include <openssl/evp.h>

#include <algorithm>
#include <array>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <map>
#include <sstream>

#include "game/assets/bundles/BundleFormat.h"

namespace fs = std::filesystem;
using namespace game::BundleFormat;

namespace {

// An empty file gives an empty string.
std::string Read(const fs::path& file) {
    std::ostringstream content;
    content << std::ifstream(file, std::ios::binary).rdbuf();
    return content.str();
}

// The path goes through the environment and is quoted in the command, so the shell does not
// interpret spaces or quotes in it. The variable belongs to the whole process, so drawings have to
// be rendered one at a time.
std::string Render(const fs::path& drawing) {
    setenv("DRAWING", drawing.c_str(), 1);
    FILE* renderer = popen("rsvg-convert \"$DRAWING\"", "r");
    std::string png;
    std::array<char, 1 << 16> buffer;
    // If popen fails, the count is 0 and the loop is skipped. The pipe is read to its end before
    // pclose, which waits for the renderer and gives its exit status.
    while (const std::size_t count = renderer ? std::fread(buffer.data(), 1, buffer.size(), renderer) : 0) {
        png.append(buffer.data(), count);
    }
    if (!renderer || pclose(renderer) != 0) throw std::runtime_error(drawing.string() + " cannot be rendered");
    return png;
}

// The entry is named after the file without its last extension, so a.svg and a.png in one bundle
// would both be "a". Extensions are matched exactly: .PNG counts as text.
Entry EntryOf(const fs::path& file) {
    static const std::map<std::string, std::string> kTypes{{".svg", "picture"}, {".png", "picture"},
                                                           {".jpg", "picture"}, {".json", "template"},
                                                           {".ogg", "sound"},   {".wav", "sound"}};
    const auto type = kTypes.find(file.extension());
    return {file.stem(), type == kTypes.end() ? "text" : type->second,
            file.extension() == ".svg" ? Render(file) : Read(file)};
}

std::string Hash(const std::string& archive) {
    std::array<unsigned char, 16> digest{};
    EVP_Digest(archive.data(), archive.size(), digest.data(), nullptr, EVP_md5(), nullptr);
    std::string text;
    // The high half of the byte comes first: 0xA7 becomes "a7", and 16 bytes make 32 digits.
    for (const unsigned char byte : digest) text += {"0123456789abcdef"[byte >> 4], "0123456789abcdef"[byte & 15]};
    return text;
}

// `archive` is a copy, because Crypt changes it in place and the caller still needs the plain one.
// A name such as ui/cards makes the folder ui as well.
void Write(const fs::path& folder, const std::string& name, std::string archive) {
    const fs::path file = folder / (name + ".z");
    fs::create_directories(file.parent_path());
    Crypt(archive, name);
    if (!(std::ofstream(file, std::ios::binary) << Compress(archive)))
        throw std::runtime_error(file.string() + " cannot be written");
}

using Bundles = std::map<std::string, std::vector<fs::path>>;  // their files, by their names

Bundles BundlesBelow(const fs::path& from) {
    Bundles bundles;
    for (const fs::directory_entry& file : fs::recursive_directory_iterator(from)) {
        // A file's own folder names its bundle: FROM/ui/cards/a.png goes into ui/cards, not into
        // ui. Files directly in FROM have the name "." and are left out.
        const std::string name = fs::relative(file.path().parent_path(), from);
        if (file.is_regular_file() && name != ".") bundles[name].push_back(file);
    }
    return bundles;
}

void PackAll(Bundles bundles, const fs::path& to) {
    std::string manifest;
    for (auto& [name, files] : bundles) {
        // Folders are listed in no fixed order; sorting keeps the archive, and with it the hash,
        // the same for the same files.
        std::ranges::sort(files);
        std::vector<Entry> entries;
        std::string dependencies;
        for (const fs::path& file : files) {
            if (file.filename() != "dependencies") {
                entries.push_back(EntryOf(file));
                continue;
            }
            std::ifstream names(file);
            // Names are separated by white space and go into the JSON as they stand, so they must
            // not hold quotes or backslashes.
            for (std::string other; names >> other;)
                dependencies += (dependencies.empty() ? "\"" : ", \"") + other + "\"";
        }
        const std::string archive = Pack(entries);
        Write(to, name, archive);
        // The hash is that of the archive before encryption and compression.
        manifest += (manifest.empty() ? "\"" : ",\n\"") + name + R"(": { "hash": ")" + Hash(archive) +
                    R"(", "dependencies": [)" + dependencies + "] }";
    }
    // The manifest is a bundle itself, with one entry, and is not listed in its own text. It is
    // written last and would replace a bundle named Android.
    Write(to, "Android", Pack({{"assetbundlemanifest", "text", "{" + manifest + "}"}}));
}

}  // namespace

int main(int count, char** arguments) {
    try {
        // The count includes the program's name, so FROM, TO and whole pairs make it odd: 3, 5, 7.
        if (count < 3 || count % 2 == 0) throw std::invalid_argument("usage: pack-bundles FROM TO [BUNDLE FILE]...");
        Bundles bundles = BundlesBelow(arguments[1]);
        // A file joins the bundle found under that name, or starts a new one.
        for (int i = 3; i < count; i += 2) bundles[arguments[i]].emplace_back(arguments[i + 1]);
        PackAll(std::move(bundles), arguments[2]);
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        return 1;
    }
}
