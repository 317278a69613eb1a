#pragma once
#include "engine/time/Task.h"

namespace game {

// Why a source has nothing. Codes of the web are HTTP's, 0 when it did not answer.
struct LoadFault {
    static constexpr int kNoCopy = 3, kNoResource = 4, kNoSource = 5, kNotModified = 304;
    std::string reason;
    int code = 0;
    bool endsSearch = false;  // no further source is tried
};

// One place that a file may come from.
class ILoaderSource {
public:
    using Verdict = std::optional<LoadFault>;  // none for good content
    using Check = std::function<Verdict(std::string_view content)>;
    struct Loaded {
        std::string bytes = {};
        Verdict fault = {};
    };
    virtual ~ILoaderSource() = default;
    virtual engine::Task<Loaded> LoadData(Check check) = 0;  // content that fails the check is a fault, and is not kept
};

// Gets a file from the first of several sources that has it.
//
//     const auto sheet = co_await FileLoader::Create().AddUrlSource(url, false, path).AddFileSource(path)
//                                     .AddResourceSource("sheets/events").WithCheck(IsSheet).Load();
class FileLoader {
public:
    using Callback = std::function<void()>;  // called when this source has delivered, after the success callback
    using Verdict = ILoaderSource::Verdict;
    using Check = std::function<Verdict(std::string_view content, std::size_t source)>;
    struct Outcome {
        std::string bytes;
        std::optional<std::size_t> source;  // the one that delivered, counted as they were added
        std::vector<LoadFault> faults;      // why the sources before it had nothing
    };

    static FileLoader Create() { return {}; }
    // Keeps a copy at `localCachePath`, a full path, unless that is empty. While the address is the one that the copy
    // came from, the server is asked only for a newer file; without one this source fails with kNotModified.
    FileLoader& AddUrlSource(std::string url, bool isUrlChanged, std::string localCachePath,
                             Callback callback = nullptr);
    FileLoader& AddFileSource(std::string filePath, Callback callback = nullptr);
    FileLoader& AddResourceSource(std::string resourcePath, Callback callback = nullptr);
    FileLoader& AddLoaderSource(std::shared_ptr<ILoaderSource> loaderSource, Callback callback = nullptr);

    // Content that fails the check counts as missing, and never takes the place of a good copy.
    FileLoader& WithCheck(Check check);
    FileLoader& WithSuccessCallback(std::function<void(const std::string& bytes)> callback);
    // Told the fault of the last source.
    FileLoader& WithErrorCallback(std::function<void(const std::string& message, long code)> callback);
    engine::Task<Outcome> Load(engine::CancelToken token = {}) const { return TryLoad(*this, std::move(token)); }

private:
    static engine::Task<Outcome> TryLoad(FileLoader loader, engine::CancelToken token);
    std::vector<std::pair<std::shared_ptr<ILoaderSource>, Callback>> sources_;
    Check check_;
    std::function<void(const std::string&)> _successCallback;
    std::function<void(const std::string&, long)> _errorCallback;
};

}  // namespace game
