/*
 * Tries an ordered list of sources until one yields content that passes the caller's check. The
 * adding methods wrap a web address, a file or a bundled resource in a loader and append it;
 * `TryLoad` awaits them in turn, gathers the faults and reports through callbacks and its result.
 * The web loader writes good answers to a copy on disk but does not read that back itself: a file
 * source with the same path, added after it, serves the copy when the server has nothing newer or
 * is slow.
 */
#include "game/assets/sources/FileLoader.h"

#include <fmt/format.h>

#include "engine/base/DateTime.h"
#include "engine/files/Resources.h"
#include "engine/time/DoneWithin.h"
#include "engine/web/WebRequest.h"
#include "game/assets/files/FileUtilities.h"

namespace game {
namespace {

using Loaded = ILoaderSource::Loaded;

constexpr bool kFullPath = true;

// Says where from, so that testers see which source served.
std::optional<std::string> Logged(std::optional<std::string> content, const char* source, const char* what,
                                  const std::string& path) {
    engine::Log(
        fmt::format("[ILoaderSource][{}] :: {} {}: {}", source, content ? "Loaded" : "Failed to load", what, path));
    return content;
}

// An empty optional becomes the `missing` fault without a call to the check. Content that fails
// the check comes back beside its fault, so look at `fault` before using `bytes`.
Loaded Checked(std::optional<std::string> content, const ILoaderSource::Check& check, LoadFault missing) {
    if (!content) return {.fault = std::move(missing)};
    ILoaderSource::Verdict fault = check(*content);
    return {*std::move(content), std::move(fault)};
}

class RemoteUrlLoader final : public ILoaderSource {
public:
    RemoteUrlLoader(std::string url, bool isUrlChanged, std::string localCachePath)
        : _url(std::move(url)), _isUrlChanged(isUrlChanged), _localCachePath(std::move(localCachePath)) {}

    // What comes after the copy has taken its place is kept for the next time.
    engine::Task<Loaded> LoadData(Check check) override {
        const engine::Task<Loaded> answer = Ask(*this, std::move(check));
        // With a copy to fall back on, the caller waits at most 4 seconds, otherwise as long as
        // the request takes. If the answer comes after 6 seconds, the caller has had a fault with
        // code 0 at 4 and gone on to the next source, while `Ask` still stores the new file.
        if (HasCopy()) co_await engine::DoneWithin(kPatienceWithCopy, answer);
        else co_await answer;
        if (!answer.Done()) co_return Loaded{.fault = LoadFault{"The server did not answer soon."}};
        co_return answer.Result();
    }

private:
    static constexpr float kTimeout = 10, kPatienceWithCopy = 4;  // seconds

    // Works on a copy of the loader, which may be gone before the answer.
    static engine::Task<Loaded> Ask(RemoteUrlLoader self, Check check) {
        const engine::WebRequestRef request = engine::WebRequest::Get(self._url);
        request->SetTimeout(kTimeout);
        // Without a copy, "not modified" would leave nothing to fall back on.
        if (!self._isUrlChanged && self.HasCopy()) request->SetHeader("If-Modified-Since", self.GetLastModifiedTime());
        co_await request->Send();
        // Tested ahead of `Succeeded`, so that the fault carries 304 whatever that makes of such a
        // status. `endsSearch` stays false, so the next source is tried.
        if (request->Status() == LoadFault::kNotModified) {
            co_return Loaded{.fault = LoadFault{"Content not modified since provided date.", LoadFault::kNotModified}};
        }
        if (!request->Succeeded()) co_return Loaded{.fault = LoadFault{request->Error(), request->Status()}};
        const Loaded loaded = Checked(request->Text(), check, {});
        // A bad answer leaves the earlier copy and its time as they were.
        if (!loaded.fault) self.Keep(*request);
        co_return loaded;
    }

    bool HasCopy() const { return FileUtilities::IsFileExist(_localCachePath, kFullPath); }

    // Beside the copy stands when it was written, as its server said.
    std::string TimeFile() const { return _localCachePath + "_LastModifiedTime"; }

    // A copy without a time file is taken to be a year old, so the server is asked for anything
    // changed since then.
    std::string GetLastModifiedTime() const {
        const std::string lastYear = engine::DateTime::Now().Date().AddYears(-1).ToUtc().ToText("R");
        return FileUtilities::LoadFile(TimeFile(), kFullPath).value_or(lastYear);
    }

    void Keep(const engine::WebRequest& answer) const {
        if (_localCachePath.empty()) return;
        // The copy goes first: a new time beside an old copy would make the server answer 304 for
        // content that was not stored.
        FileUtilities::SaveFile(answer.Text(), _localCachePath, kFullPath);
        const std::string written = answer.Header("Last-Modified");
        // A time left from the previous copy would be wrong for this one.
        if (written.empty()) FileUtilities::DeleteFile(TimeFile(), kFullPath);
        else FileUtilities::SaveFile(written, TimeFile(), kFullPath);
    }

    std::string _url;
    bool _isUrlChanged;
    std::string _localCachePath;
};

class LocalFileLoader final : public ILoaderSource {
public:
    explicit LocalFileLoader(std::string filePath) : _filePath(std::move(filePath)) {}
    engine::Task<Loaded> LoadData(Check check) override {
        // Logged before the check runs, so "Loaded" in the log tells that the file was read, not
        // that its content was accepted.
        co_return Checked(Logged(FileUtilities::LoadFile(_filePath, kFullPath), "LocalFileLoader", "file", _filePath),
                          check, {"Locally cached file not found.", LoadFault::kNoCopy});
    }

private:
    std::string _filePath;
};

class ResourcesLoader final : public ILoaderSource {
public:
    explicit ResourcesLoader(std::string resourcePath) : _resourcePath(std::move(resourcePath)) {}
    engine::Task<Loaded> LoadData(Check check) override {
        // The name with ".tsv" wins over the bare one when both exist.
        std::optional<std::string> content = engine::TheResources().Read(_resourcePath, ".tsv");
        if (!content) content = engine::TheResources().Read(_resourcePath);
        co_return Checked(Logged(std::move(content), "ResourcesLoader", "resource", _resourcePath), check,
                          {"Always-included resource file not found", LoadFault::kNoResource});
    }

private:
    std::string _resourcePath;
};

}  // namespace

FileLoader& FileLoader::AddUrlSource(std::string url, bool isUrlChanged, std::string localCachePath,
                                     Callback callback) {
    return AddLoaderSource(std::make_shared<RemoteUrlLoader>(std::move(url), isUrlChanged, std::move(localCachePath)),
                           std::move(callback));
}
FileLoader& FileLoader::AddFileSource(std::string filePath, Callback callback) {
    return AddLoaderSource(std::make_shared<LocalFileLoader>(std::move(filePath)), std::move(callback));
}
FileLoader& FileLoader::AddResourceSource(std::string resourcePath, Callback callback) {
    return AddLoaderSource(std::make_shared<ResourcesLoader>(std::move(resourcePath)), std::move(callback));
}
// The order of calls is the order of trying, and gives the index that the check and
// `Outcome::source` use.
FileLoader& FileLoader::AddLoaderSource(std::shared_ptr<ILoaderSource> loaderSource, Callback callback) {
    sources_.emplace_back(std::move(loaderSource), std::move(callback));
    return *this;
}
FileLoader& FileLoader::WithCheck(Check check) {
    check_ = std::move(check);
    return *this;
}
FileLoader& FileLoader::WithSuccessCallback(std::function<void(const std::string&)> callback) {
    _successCallback = std::move(callback);
    return *this;
}
FileLoader& FileLoader::WithErrorCallback(std::function<void(const std::string&, long)> callback) {
    _errorCallback = std::move(callback);
    return *this;
}

// Takes the loader by value, since a chain built on `Create()` is a temporary that may be gone
// while this coroutine waits. With a web, a file and a resource source, a 304 from the first and a
// good copy in the second give `source` 1 and one fault; the resource is not read.
engine::Task<FileLoader::Outcome> FileLoader::TryLoad(FileLoader loader, engine::CancelToken) {
    Outcome outcome;
    if (loader.sources_.empty())
        outcome.faults.push_back({"No internal loader source specified.", LoadFault::kNoSource});
    for (std::size_t index = 0; index < loader.sources_.size(); ++index) {
        const auto [source, delivered] = loader.sources_[index];
        Loaded loaded = co_await source->LoadData([check = loader.check_, index](std::string_view content) {
            return check ? check(content, index) : Verdict();
        });
        if (!loaded.fault) {
            outcome.bytes = std::move(loaded.bytes);
            outcome.source = index;
            if (loader._successCallback) loader._successCallback(outcome.bytes);
            if (delivered) delivered();
            co_return outcome;
        }
        // Recorded before the search may end, so `faults.back()` below has an entry. The loaders
        // above leave `endsSearch` false; the check or a source of the caller's own can set it.
        if (outcome.faults.emplace_back(*loaded.fault).endsSearch) break;
    }
    if (loader._errorCallback) loader._errorCallback(outcome.faults.back().reason, outcome.faults.back().code);
    co_return outcome;
}

}  // namespace game
