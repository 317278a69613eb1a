#include "game/ui/text/SplitTextPic.h"

#include "engine/ui/Label.h"
#include "game/ui/LocalizationData.h"

namespace game {

void SplitTextPic::UpdateText() {
    std::string sentence = LocalizationData::Get("670");
    const std::size_t at = std::min(keySplit.empty() ? std::string::npos : sentence.find(keySplit), sentence.find('-'));
    const bool isKey =
        !keySplit.empty() && at != std::string::npos && sentence.compare(at, keySplit.size(), keySplit) == 0;
    std::string after = at == std::string::npos ? "" : sentence.substr(at + (isKey ? keySplit.size() : 1));
    const std::size_t end = std::min(keySplit.empty() ? std::string::npos : after.find(keySplit), after.find('-'));
    if (text1) text1->text = sentence.substr(0, at);
    if (text2) text2->text = after.substr(0, end);
}

}  // namespace game
