#pragma once
#include "engine/base/json/Json.h"

namespace game {

bool LoadJsonFile(const std::string& file, const engine::Type& type, void* record);  // false: none, or set aside
void SaveJsonFile(const std::string& file, const engine::Type& type, const void* record);

// A described record with a file of its own in the data folder. The file is replaced whole, by a temporary file and a
// rename; a write that fails stays due and is tried again. An unreadable file is set aside, and a copy is taken;
// without one the record begins anew.
//
//     JsonSave<SongOfTheDayData> save_{"sotd.json"};   save_->songId = 7;   save_.Save();
template <class T>
class JsonSave {
public:
    explicit JsonSave(std::string file) : file_(std::move(file)) { Load(); }

    bool Load() {
        record_ = T();
        wasStored_ = LoadJsonFile(file_, engine::TypeOf<T>(), &record_);
        if (!wasStored_) record_ = T();
        return wasStored_;
    }
    void Save() const { SaveJsonFile(file_, engine::TypeOf<T>(), &record_); }
    bool WasStored() const { return wasStored_; }

    T& operator*() { return record_; }
    const T& operator*() const { return record_; }
    T* operator->() { return &record_; }
    const T* operator->() const { return &record_; }

private:
    std::string file_;
    T record_{};
    bool wasStored_ = false;
};

}  // namespace game
