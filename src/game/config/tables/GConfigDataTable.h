#pragma once
#include "game/config/tables/FieldIndex.h"
#include "game/config/tables/SheetReader.h"

namespace game {

// Records of one kind, in their order, and found quickly by what stands in one of their fields. Indexes are as they
// were last built: a record taken out of `records` is still found by them.
template <class T>
class GConfigDataTable {
public:
    using Record = std::shared_ptr<T>;
    using Records = std::vector<Record>;

    explicit GConfigDataTable(std::string tableName) : name(std::move(tableName)) {}
    virtual ~GConfigDataTable() = default;
    // Called whenever a sheet has been read in.
    virtual void OnDataLoaded() {}

    // Replaces the records, unless more is being appended. Throws for a sheet that makes no sense; the table then
    // stays as it was.
    void LoadFromString(std::string_view content) {
        if (content.empty()) throw std::invalid_argument("Content is null or empty");
        Records read;
        ReadSheet(content, engine::TypeOf<T>(),
                  [&]() -> void* { return read.emplace_back(std::make_shared<T>()).get(); });
        if (!isAppending_ && isLoaded) Clear();
        records.insert(records.end(), read.begin(), read.end());
        if (!isAppending_) Loaded();
    }
    void LoadFromAssetPath(const std::string& assetPath) { LoadFromString(BuiltInSheet(assetPath)); }

    // Several sheets that make one table.
    void BeginLoadAppend() { isAppending_ = true; }
    void EndLoadAppend() {
        if (std::exchange(isAppending_, false)) Loaded();
    }
    // Appends to the records. False, with the reason in the log, for a sheet that makes no sense.
    bool AppendConfigFromData(std::string_view data) {
        const std::string fault = AppendConfigFromDataForCheck(data);
        if (!fault.empty()) LogSheetFault(name, fault);
        return fault.empty();
    }
    std::string AppendConfigFromDataForCheck(std::string_view data) {  // returns what is wrong, or an empty text
        const std::size_t before = records.size();
        try {
            BeginLoadAppend();
            LoadFromString(data);
            EndLoadAppend();
            return {};
        } catch (const std::exception& e) {
            isAppending_ = false;
            records.resize(before);
            return std::string("Fail To Parse configSongData:") + e.what() + "\n";
        }
    }

    int count() const { return static_cast<int>(records.size()); }
    bool isEmpty() const { return records.empty(); }
    void Clear() {
        records.clear();
        isLoaded = false;
        indices_.clear();
    }

    void RebuildIndexField(const std::string& field) {
        FieldIndex index(engine::TypeOf<T>(), field);
        for (const Record& record : records) index.Add(record);
        indices_.insert_or_assign(field, std::move(index));
    }
    void RebuildThreeIndex(const std::string& a, const std::string& b, const std::string& c) {
        for (const std::string& field : {a, b, c}) RebuildIndexField(field);
    }
    bool IsFieldIndexed(const std::string& field) const { return indices_.contains(field); }

    // The first one with that value; null when there is none, or no such index.
    Record FindRecordByIndex(const std::string& field, const FieldKey& value) const {
        const FieldIndex::Entries* found = FieldIndex::Find(indices_, field, value);
        return found ? std::static_pointer_cast<T>(found->front()) : nullptr;
    }
    Records FindRecordsByIndex(const std::string& field, const FieldKey& value) const {
        Records all;
        if (!IsFieldIndexed(field)) FieldIndex::ThrowMissing(field);
        if (const FieldIndex::Entries* found = FieldIndex::Find(indices_, field, value)) {
            for (const auto& record : *found) all.push_back(std::static_pointer_cast<T>(record));
        }
        return all;
    }
    void DeleteRecordByIndex(const std::string& field, const FieldKey& value) {
        FieldIndex::Remove(indices_, field, value);
    }

    std::string name;
    Records records;
    bool isLoaded = false;

private:
    void Loaded() {
        isLoaded = true;
        OnDataLoaded();
    }
    bool isAppending_ = false;
    std::map<std::string, FieldIndex, std::less<>> indices_;
};

}  // namespace game
