/*
 * Collects the places a sheet may come from, in the order they are to be tried, and lets the file
 * loader go through them. The caller's check judges each content together with its place. The
 * outcome carries no content, only the place and the faults, so a check has to keep what it has
 * read.
 */
#include "game/songs/loading/SheetLoader.h"

#include "game/assets/files/FileUtilities.h"

namespace game {

static std::string PathOf(const std::string& name) { return name.empty() ? "" : FileUtilities::GetWritablePath(name); }

const SheetFault* SheetLoader::Outcome::Worst() const {
    const auto makesNoSense = [](const SheetFault& fault) {
        return fault.code == SheetFault::kCorrupt || fault.code == SheetFault::kInvalid;
    };
    // The first sheet that was corrupt or invalid counts before all else. Other faults matter only
    // when the built-in sheet had to serve; if the web fails and the cache answers, there is
    // nothing to report.
    const auto bad = std::ranges::find_if(faults, makesNoSense);
    if (bad != faults.end()) return &*bad;
    return from == Place::BuiltIn && !faults.empty() ? &faults.back() : nullptr;
}

SheetLoader& SheetLoader::Url(std::string url, bool isUrlChanged, std::string cacheName) {
    files_.AddUrlSource(std::move(url), isUrlChanged, PathOf(cacheName));
    // places_ runs parallel to the sources of files_, which are known by number later, so both
    // must grow together and in the same order.
    places_.push_back(Place::Web);
    return *this;
}

SheetLoader& SheetLoader::Cache(const std::string& name) {
    files_.AddFileSource(PathOf(name));
    places_.push_back(Place::Cache);
    return *this;
}

SheetLoader& SheetLoader::BuiltIn(std::string path) {
    files_.AddResourceSource(std::move(path));
    places_.push_back(Place::BuiltIn);
    return *this;
}

engine::Task<SheetLoader::Outcome> SheetLoader::Load(SheetLoader loader) {
    // The check is set only now because it copies places_, which must be complete by then.
    loader.files_.WithCheck(
        [check = loader.check_, places = loader.places_](std::string_view sheet, std::size_t source) {
            return FileLoader::Verdict(check(sheet, places[source]));
        });
    const FileLoader::Outcome loaded = co_await loader.files_.Load();
    Outcome outcome;
    if (loaded.source) outcome.from = loader.places_[*loaded.source];
    for (const LoadFault& fault : loaded.faults)
        outcome.faults.emplace_back(fault.reason, fault.code, fault.endsSearch);
    co_return outcome;
}

}  // namespace game
