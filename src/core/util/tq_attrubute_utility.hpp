// Nothing uses it yet.
#pragma once
#include <algorithm>
#include <string>
#include <vector>

/// Finds the functions that carry a mark of some type, wherever they stand:
///
///     static const bool told = TQAttrubuteUtility::Mark("Maps", Maps::fill, TQLibEditorSetupAttribute{"Run once"});
///     for (auto& found : TQAttrubuteUtility::GetMethod<TQLibEditorSetupAttribute>()) found._mInfo();
class TQAttrubuteUtility {
public:
    template <class T> struct Info {
        std::string _type; ///< the class that has the function
        void (*_mInfo)();
        std::vector<T> _attribute;
    };

    template <class T> static bool Mark(std::string type, void (*method)(), T attribute) {
        auto found = std::ranges::find(marked<T>(), method, &Info<T>::_mInfo);
        if (found == marked<T>().end()) found = marked<T>().insert(found, {std::move(type), method, {}});
        found->_attribute.push_back(std::move(attribute));
        return true;
    }

    /// Each once, in the order in which they were first marked.
    template <class T> static const std::vector<Info<T>>& GetMethod() { return marked<T>(); }

private:
    template <class T> static std::vector<Info<T>>& marked() {
        static std::vector<Info<T>> all;
        return all;
    }
};

/// A mark that tells whoever sets the library up what to do.
struct TQLibEditorSetupAttribute {
    std::string explanation;
};
