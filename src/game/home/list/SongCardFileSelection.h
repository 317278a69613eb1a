#pragma once
#include "engine/scene/Entity.h"

namespace engine {
class Button;
class Dropdown;
}  // namespace engine

namespace game {

class SongCardUGUI;

// A tester's picker on a song card: lists the song's files of one kind at the content service. A card with two of
// them plays the chart of the first with the music of the second.
class SongCardFileSelection : public engine::Component {
public:
    enum class FileType : int { AUDIO = 0, LEVEL_DESIGN = 1, OTHERS = 2 };

    FileType fileType = FileType::AUDIO;
    engine::Ref<SongCardUGUI> songCard;
    engine::Ref<engine::Button> btnSelect;
    engine::Ref<engine::Dropdown> dropdown;

    static FileType GetFileType(std::string_view fileType);
    static void ChooseFilesOf(const engine::Entity& card);  // the next play uses what is picked there
    std::string GetContentId(int index) const;              // empty without such an option
    void OnBtnSelectClicked();
    DESCRIBED(SongCardFileSelection, fileType, songCard, btnSelect, dropdown)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnFirstFrame() override;
    std::vector<std::string> contentIds_;  // of the options
};
DESCRIBED_ENUM(SongCardFileSelection::FileType, AUDIO, LEVEL_DESIGN, OTHERS)

}  // namespace game
