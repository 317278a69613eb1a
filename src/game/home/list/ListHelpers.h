#pragma once

namespace game {

class MoreSongUGUI : public engine::Component {
public:
    void OnClickMoreSong() const;
    DESCRIBED(MoreSongUGUI, OnClickMoreSong)
};

// The colours of song labels, from the configuration's "rock:#FF0000". Read once a run; of two, the later counts.
struct LabelConfig {
    static engine::Color GetLabelColor(const std::string& label);
};

}  // namespace game
