#include "engine/ui/Label.h"
#include "engine/ui/widgets/TextField.h"

namespace game {

// Steps a text field through the kinds of input and of keyboards, and names them.
class DemoInputText : public engine::Component {
public:
    engine::Ref<engine::TextField> input;
    engine::Ref<engine::Label> lbValidation, lbMobileKeyBoard;

    void ChangeValidation() {
        val = (val + 1) % std::ssize(kValidations);
        lbValidation->text = kValidations[val].first;
        Validate(input->Text());
    }
    void ChangeKeyBoard() {
        static constexpr const char* names[] = {"Default",   "ASCIICapable", "NumbersAndPunctuation", "URL",
                                                "NumberPad", "PhonePad",     "NamePhonePad",          "EmailAddress"};
        keyBoard = (keyBoard + 1) % std::ssize(names);
        lbMobileKeyBoard->text = names[keyBoard];
    }
    DESCRIBED(DemoInputText, input, lbValidation, lbMobileKeyBoard, ChangeValidation, ChangeKeyBoard)

private:
    static constexpr std::pair<const char*, bool (*)(int)> kValidations[] = {
        {"None", [](int) { return true; }},
        {"Integer", [](int c) { return std::isdigit(c) || c == '-'; }},
        {"Float", [](int c) { return std::isdigit(c) || c == '-' || c == '.'; }},
        {"Alphanumeric", [](int c) { return std::isalnum(c) != 0; }},
        {"Username", [](int c) { return std::islower(c) || std::isdigit(c); }},
        {"Name", [](int c) { return std::isalpha(c) || c == ' ' || c == '\''; }},
        {"Filename", [](int c) {
             return std::string_view(":/\\<>|^*;\"`\t\n").find(static_cast<char>(c)) == std::string_view::npos;
         }}};

    void OnCreated() override { input->changed += {this, &DemoInputText::Validate}; }
    void Validate(const std::string& typed) {
        std::string text = typed;
        if (val >= 0) std::erase_if(text, [this](unsigned char c) { return !kValidations[val].second(c); });
        input->SetTextSilently(std::move(text));
    }
    std::ptrdiff_t val = -1, keyBoard = -1;
};

}  // namespace game
