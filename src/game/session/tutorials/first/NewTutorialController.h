#pragma once
#include "game/kit/singletons/SceneSingleton.h"

namespace game {

class TileStart;

// Knows the start tiles that show a new player what to do. Their templates are loaded only for those.
class NewTutorialController : public SingletonMono<NewTutorialController> {
public:
    std::string tutorialVideo, tutorialStartNote;

    const TileStart& VideoTutorial() const { return Load(tutorialVideo); }
    const TileStart& TutorialStartNote() const { return Load(tutorialStartNote); }

    DESCRIBED(NewTutorialController, tutorialVideo, tutorialStartNote)

private:
    static const TileStart& Load(const std::string& path);
};

}  // namespace game
