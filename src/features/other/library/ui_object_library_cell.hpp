#pragma once
#include "features/other/library/library_info.hpp"
#include "ui/lists/list_cell.hpp"
#include "views/units/ui_common_object_character_thumbnail.hpp"
#include "views/units/ui_page_creature_list_base.hpp"

/// An entry with the value that the list shows below all of them.
struct LibraryRow {
    Ref<LibraryInfo> info;
    UIPageCreatureListBase::DISPLAY_INFO_TYPE shows;
};

/// A unit of the collection: bright when he has it, grey when he has only met it, else a question mark.
class UIObjectLibraryCell : public ListCell<LibraryRow> {
public:
    static void describe(Describe<UIObjectLibraryCell>);
    static const char* NameOf(UIPageCreatureListBase::DISPLAY_INFO_TYPE);

private:
    void Show(LibraryRow&) override;

    Handle<UICommonObject_CharacterThumbnail> _thumbnail;
    Handle<UILabel> _captionLabel, _valueLabel;
};
