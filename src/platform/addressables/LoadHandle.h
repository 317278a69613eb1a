#pragma once
#include "engine/base/types/Ref.h"
#include "engine/time/Task.h"

namespace platform {

// An asset with the address it was found under.
template <class T>
struct Addressed {
    std::string address;
    engine::Ref<T> asset;
};

// One load, shared by all who ask for the same while it is under way or held. Each of them releases it once; with the
// last one it breaks off, or lets its assets go. Handles of the same load are equal.
class LoadHandle {
public:
    LoadHandle() = default;
    bool IsValid() const { return load_ && load_->references > 0; }
    void Release() const;

    bool IsDone() const { return load_->done.Done(); }
    engine::Task<> Completion() const { return load_->done.Task(); }  // never fails
    float PercentComplete() const { return load_->progress; }         // 0 to 1
    bool Succeeded() const { return IsDone() && load_->error.empty(); }
    const std::string& Error() const { return load_->error; }
    const std::string& DebugName() const { return load_->name; }

    bool IsList() const { return load_->isList; }
    const std::vector<Addressed<engine::Object>>& Assets() const { return load_->assets; }  // as far as they have come
    template <class T>
    engine::Ref<T> Result() const {  // the first one
        return Succeeded() && !Assets().empty() ? dynamic_cast<T*>(Assets().front().asset.Get()) : nullptr;
    }

    friend bool operator==(const LoadHandle&, const LoadHandle&) = default;

private:
    friend class Addressables;
    struct Load {
        std::string name, error;
        bool isList = false;
        int references = 0;
        float progress = 0;
        std::vector<Addressed<engine::Object>> assets;
        std::vector<std::shared_ptr<engine::Object>> kept;
        engine::TaskSource<> done;
        engine::CancelSource unwanted;
    };
    std::shared_ptr<Load> load_;
};

}  // namespace platform
