/*
 * Works out the capture chance, which falls as difficulty or HP rises and is 0 from 11 HP on.
 */
#include "battle/model/hunt_ratio.hpp"
#include <algorithm>
#include <cmath>

float huntRatio(int hp, int difficulty, int itemValue, int skillRatio) {
    const int sum = itemValue + skillRatio;
    const float bonus = sum > difficulty ? float(sum - difficulty) * 0.01f : 0.0f;
    // Difficulty 50, item 20 and skill 10 give 5 - 2 - 1 + 1 = 3, so 1/9: 11 percent at 1 HP.
    const float k = float(std::max(1, difficulty / 10 - itemValue / 10 - skillRatio / 10 + 1));
    const float hpFactor = float(hp - 1) * -0.1f + 1.0f;
    const float value = std::ceil(hpFactor * (bonus + 1.0f / (k * k)) * 10000.0f);
    return std::floor(std::clamp(value, 0.0f, 10000.0f) / 100.0f);
}
