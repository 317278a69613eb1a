#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Dropdown;
class Label;
class Toggle;
}  // namespace engine

namespace game {

class ConfigSongData;
class ConfigSongPack;

// The page that loads a sheet of the testers' spreadsheet into the running game: songs, songs with their albums, or
// texts. A script at the setting developer.sheets_url lists the sheets and serves them. Nothing takes effect before the
// action key, and only what made sense.
class GMProduct : public engine::Component {
public:
    // The titles of all sheets. What they hold shows in their names: ..songdata.., ..songpack.., ..localize..
    struct SheetData {
        std::vector<std::string> data;
        // Song sheets with the album sheet whose title begins alike, up to the first underscore. Throws when there are
        // two for one.
        std::vector<std::pair<std::string, std::string>> GetDataLink() const;
    };

    engine::Ref<engine::Toggle> isPack, isSong, isLocalize;
    engine::Ref<engine::Dropdown> sheets;
    engine::Ref<engine::Label> message, action;

    void Check();             // asks for the titles
    void OnDropDownChange();  // loads the one that was chosen
    void AppendToSongList();  // puts it in force and leaves
    std::vector<std::string> AddContentToDropdown(const SheetData& sheet) const;

    DESCRIBED(GMProduct, isPack, isSong, isLocalize, sheets, message, action, Check, OnDropDownChange, AppendToSongList)

private:
    void OnEnabled() override;
    void OnDisabled() override { loading_.End(); }
    void ResetUIDropDown();
    void Log(const std::string& mess) const;
    void Load(engine::Routine loading);
    engine::Routine OnLoadAllSheetTitle();
    engine::Routine OnDropdownPickSongData(std::string sheetName);
    engine::Routine OnDownLoadSongPack(std::string url);
    engine::Routine OnDropdownPickLocalize(std::string sheetName);
    bool Apply();  // false: there is nothing to show yet
    static void SaveToLocal(const std::string& songData);

    std::shared_ptr<ConfigSongData> cf_songData;
    std::shared_ptr<ConfigSongPack> cf_songPack;
    std::string LocalizationData, songDataText;
    engine::Started loading_;
};

}  // namespace game
