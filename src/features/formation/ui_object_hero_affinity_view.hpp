#pragma once
#include "core/tq_custom_behaviour.hpp"
#include "core/widgets.hpp"

class ParsedData_ServantStatic;

/// The kins that a hero likes, and what they save in his decks. In a page: `NAME 222,463 affinities`.
class UIObject_HeroAffinityView : public TQCustomBehaviour {
public:
    static void describe(Describe<UIObject_HeroAffinityView>);
    void Show(const ParsedData_ServantStatic& hero);

private:
    Handle<UILabel> _labelGreatAffinity, _labelFineAffinity, _labelGoodAffinity, _labelAffinity;
};
