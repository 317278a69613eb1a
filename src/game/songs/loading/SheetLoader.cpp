#include "game/songs/loading/SheetLoader.h"

#include "engine/base/DateTime.h"
#include "engine/files/DataFolder.h"
#include "engine/files/Resources.h"
#include "engine/web/WebRequest.h"
#include "game/assets/files/FileUtilities.h"

namespace game {
namespace {

constexpr float kTimeout = 10;  // seconds
constexpr int kNotModified = 304;

// Beside a kept sheet stands when it was written, as its server said.
std::string TimeFile(const std::string& cacheName) { return cacheName + "_LastModifiedTime"; }

}  // namespace

const SheetFault* SheetLoader::Outcome::Worst() const {
    const auto makesNoSense = [](const SheetFault& fault) {
        return fault.code == SheetFault::kCorrupt || fault.code == SheetFault::kInvalid;
    };
    const auto bad = std::ranges::find_if(faults, makesNoSense);
    if (bad != faults.end()) return &*bad;
    return from == Place::BuiltIn && !faults.empty() ? &faults.back() : nullptr;
}

SheetLoader& SheetLoader::Add(Place place, std::string name) {
    sources_.push_back({.place = place, .name = std::move(name), .cacheName = {}});
    return *this;
}
SheetLoader& SheetLoader::Url(std::string url, bool isUrlChanged, std::string cacheName) {
    sources_.push_back({Place::Web, std::move(url), isUrlChanged, std::move(cacheName)});
    return *this;
}

engine::Task<SheetLoader::Outcome> SheetLoader::Load(SheetLoader loader) {
    Outcome outcome;
    for (const Source& source : loader.sources_) {
        Verdict fault;
        if (source.place == Place::Web) fault = co_await Fetch(source, loader.check_);
        else fault = Read(source, loader.check_);
        if (!fault) {
            outcome.from = source.place;
            break;
        }
        outcome.faults.push_back(*fault);
        if (fault->endsSearch) break;
    }
    co_return outcome;
}

engine::Task<SheetLoader::Verdict> SheetLoader::Fetch(Source source, Check check) {
    const auto request = engine::WebRequest::Get(source.name);
    request->SetTimeout(kTimeout);
    if (!source.isUrlChanged && FileUtilities::IsFileExist(source.cacheName)) {
        const std::string lastYear = engine::DateTime::UtcNow().Date().AddYears(-1).ToText("R");
        const std::optional<std::string> written = FileUtilities::LoadFile(TimeFile(source.cacheName));
        request->SetHeader("If-Modified-Since", written.value_or(lastYear));
    }
    co_await request->Send();
    if (request->Status() == kNotModified) {
        co_return SheetFault{"Content not modified since provided date.", kNotModified};
    }
    if (!request->Succeeded()) co_return SheetFault{request->Error(), request->Status()};

    const Verdict fault = check(request->Text(), Place::Web);
    if (!fault && !source.cacheName.empty()) {
        FileUtilities::SaveFile(request->Text(), source.cacheName);
        const std::string written = request->Header("Last-Modified");
        if (written.empty()) FileUtilities::DeleteFile(TimeFile(source.cacheName));
        else FileUtilities::SaveFile(written, TimeFile(source.cacheName));
    }
    co_return fault;
}

SheetLoader::Verdict SheetLoader::Read(const Source& source, const Check& check) {
    if (source.place == Place::Cache) {
        const std::optional<std::string> content = FileUtilities::LoadFile(source.name);
        return content ? check(*content, source.place) : SheetFault{"Locally cached file not found.", 3};
    }
    const std::optional<std::string> content = engine::TheResources().Read(source.name, ".tsv");
    return content ? check(*content, source.place) : SheetFault{"Always-included resource file not found", 4};
}

}  // namespace game
