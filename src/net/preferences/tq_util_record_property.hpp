#pragma once
#include "core/game.hpp"
#include "net/preferences/tq_util_data_recorder.hpp"

/// A value that is kept among the encrypted preferences: it takes what is stored there as soon as they are ready, and
/// from then on each new value is on disk at once.
///
///     TQUtil_RecordStringProperty userName{"USER_NAME", ""};
///     userName = "ふみ";
///
/// A stored value that can't be read is left as it is until a new one is set.
template <class T> class TQUtil_RecordPropertyBase : public ReactiveProperty<T> {
public:
    using loadDataDelegate = std::optional<T> (*)(const std::string& key);
    using saveDataDelegate = void (*)(const std::string& key, const T& value);
    using ReactiveProperty<T>::operator=;

    const std::string Key;

    ~TQUtil_RecordPropertyBase() { _replaced.end(); }

    /// Takes the stored value again, or the initial one when there is none that can be read.
    void reload() {
        _loading = true;
        *this = _load(Key).value_or(_initValue);
        _loading = false;
    }

protected:
    TQUtil_RecordPropertyBase(std::string key, T initValue, loadDataDelegate load, saveDataDelegate save)
        : ReactiveProperty<T>(initValue), Key(std::move(key)), _initValue(std::move(initValue)), _load(load),
          _save(save), _wait(TQUtil_DataRecorder::WhenInit([this] { begin(); })) {}

private:
    void begin() {
        if (TQUtil_DataRecorder::containsKey(Key))
            reload();
        else if (TQUtil_DataRecorder::oldRecordsMoved())
            _save(Key, this->get());
        static engine::Frames still; // a value goes by no clock
        _loading = true;             // it tells itself once
        this->subscribe(still, [this](const T& value) {
            if (!_loading) _save(Key, value);
        });
        _loading = false;
        _replaced = TQUtil_DataRecorder::Replaced().subscribe(still, [this] { reload(); });
    }

    const T _initValue;
    const loadDataDelegate _load;
    const saveDataDelegate _save;
    bool _loading = false;
    Subscription _replaced;
    const std::shared_ptr<void> _wait;
};

/// One class for each type of value.
template <class T, void (*save)(const std::string&, const T&), std::optional<T> (*load)(const std::string&)>
class TQUtil_RecordProperty : public TQUtil_RecordPropertyBase<T> {
public:
    TQUtil_RecordProperty(std::string key, T initValue)
        : TQUtil_RecordPropertyBase<T>(std::move(key), std::move(initValue), load, save) {}
    using TQUtil_RecordPropertyBase<T>::operator=;
};

using TQUtil_RecordStringProperty =
    TQUtil_RecordProperty<std::string, &TQUtil_DataRecorder::saveStringData, &TQUtil_DataRecorder::find>;
using TQUtil_RecordBooleanProperty =
    TQUtil_RecordProperty<bool, &TQUtil_DataRecorder::saveBooleanData, &TQUtil_DataRecorder::find>;
using TQUtil_RecordIntegerProperty =
    TQUtil_RecordProperty<std::int32_t, &TQUtil_DataRecorder::saveIntegerData, &TQUtil_DataRecorder::find>;
using TQUtil_RecordFloatProperty =
    TQUtil_RecordProperty<float, &TQUtil_DataRecorder::saveFloatData, &TQUtil_DataRecorder::find>;
using TQUtil_RecordDoubleProperty =
    TQUtil_RecordProperty<double, &TQUtil_DataRecorder::saveDoubleData, &TQUtil_DataRecorder::find>;
using TQUtil_RecordByteArrayProperty =
    TQUtil_RecordProperty<TQUtil_DataRecorder::Bytes, &TQUtil_DataRecorder::saveByteArrayData,
                          &TQUtil_DataRecorder::find>;
template <class T> using TQUtil_RecordClassProperty =
    TQUtil_RecordProperty<T, &TQUtil_DataRecorder::saveClassData<T>, &TQUtil_DataRecorder::loadClassData<T>>;
