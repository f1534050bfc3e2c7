/*
 * Colours value2 by comparing it with value1: with 10 before, 12 gets MoreThan, 8 gets LessThan
 * and 10 white.
 */
#include "ui/marks/compare_value.h"

#include "masterdata/config_data.h"

DEFINE_COMPONENT(CompareValue_ChangeColor)

void CompareValue_ChangeColor::onFirstFrame() {
    const auto configured = [](Color& color, std::string_view key) {
        // White stands for not set; a configured text that cannot be parsed leaves it white.
        if (color == kWhite) color = Color::parse(ConfigStringData::GetInstance()->GetConfig(key)).value_or(kWhite);
    };
    configured(MoreThan, "ui_compareColor_moreThan");
    configured(LessThan, "ui_compareColor_lessThen");
}

void CompareValue_ChangeColor::onMotion() {
    int before = 0, after = 0;
    // While either text is no number, the last colour stays.
    if (!value1 || !value2 || !parseNumber(value1->text(), before) || !parseNumber(value2->text(), after)) return;
    value2->color(after < before ? LessThan : after > before ? MoreThan : kWhite);
}
