"""The local databases: which tables they have, and how they are written."""
import hashlib
import json
import sqlite3

import sealing

COLUMNS = {
    "main_resource_info": {
        "RES_ID_INFO_MST": "RES_ID RESOURCE_NAME RESOURCE_PATH BUNDLE_NAME IS_FORCE_BUNDLE PACK_NAME PACK_TYPE",
        "BUNDLE_INFO_MST": "BUNDLE_NAME BUNDLE_ID PARENT_BUNDLE SUB_FOLDER IS_PRELOAD LOAD_MODE"},
    "applidata": {
        "SKILL_ERROR_STATUS_MST": "ID NAME DETAIL END_TIMING_DIV SUFFER_DAMAGE SUFFER_GUARDIAN SUFFER_CROSSFIRE ENABLE_ATTACK "
                                  "ENABLE_CROSSFIRE MOVE MOVE_FORCED MOVE_EXCHANGE CURE_DAMAGE CURE_MOVE DEL_FLAG",
        "TEST_SKILL_MASTER": "ID SKILL_NAME SKILL_DETAIL SKILL_DIV CHARGE_COUNT TIMING_DIV TARGET_CODE START_COUNT SKILL_EFFECT_0 "
                             "SKILL_EFFECT_1 SKILL_EFFECT_2 SKILL_EFFECT_3 SKILL_EFFECT_4 DEL_FLAG",
        "TEST_SKILL_EFFECT_MASTER": "ID DETAIL TEST_CODE END_TIMING_DIV END_COUNT SKILL_TARGET_CODE SKILL_EFFECT_DIV "
                                    "REFERENCE_TARGET_CODE ADD_DAMAGE DAMAGE_RATIO HIT_COUNT PARAM_0 PARAM_1 PARAM_2 PARAM_3 PARAM_4 "
                                    "DEL_FLAG",
        "TEST_SKILL_TARGET_MST": "ID DETAIL TEST_CODE TARGET_DIV TARGET_COUNT TARGET_AREA_DIV SORT_DIV UNIT_TYPE_GROUP_CODE "
                                 "EXTENTION_VALUE DEL_FLAG",
        "TEST_UNIT_TYPE_GROUP_MST": "ID DETAIL UNIT_TYPE_CODE DEL_FLAG",
        "TALK_CHARA_INFO_MASTER": "ID ITEM_CODE NAME CHARA_CENTER_OFFSET_X EMOTION_IMAGE_TOP EMOTION_IMAGE_LEFT DEL_FLAG"},
    "userdata": {
        "PARTY_MST_TBL": "ID NAME GUARDIANID CHRACTER_1 CHRACTER_2 CHRACTER_3 CHRACTER_4 CHRACTER_5",
        "RECORD_TBL": "RECORD_KEY RECORD_VALUE"},
    "watched_battle_id": {
        "WATCHED_BATTLE_TBL": "BATTLE_ID"}}


def resource(name, path="", pack="", kind=0, id=None):
    """A row of the resource table."""
    return {"RES_ID": "RES_ID_" + (id or name).upper(), "RESOURCE_NAME": name, "RESOURCE_PATH": path, "BUNDLE_NAME": "",
            "IS_FORCE_BUNDLE": 0, "PACK_NAME": pack.upper(), "PACK_TYPE": kind}


def digest(value):
    """Tells this from anything else."""
    return hashlib.sha256(json.dumps(value, sort_keys=True, ensure_ascii=False).encode()).hexdigest()[:12]


def write(path, name, tables, password):
    """Writes the database `name` with these rows, {table: [{column: value}]}. A table's first column is its key."""
    database = sqlite3.connect(path)
    for table, columns in COLUMNS[name].items():
        columns = columns.split()
        database.execute(f"CREATE TABLE {table} ({' TEXT, '.join(columns)} TEXT, PRIMARY KEY ({columns[0]}))")
        for row in tables.get(table, []):
            try:
                database.execute(f"INSERT INTO {table} VALUES ({', '.join('?' * len(columns))})", [str(row[c]) for c in columns])
            except sqlite3.IntegrityError:
                raise ValueError(f"{table} has two rows for {row[columns[0]]}") from None
    database.commit()
    database.close()
    if password:
        path.write_bytes(sealing.seal(path.read_bytes(), password))


def build(built, folder, resources, packages, world, password):
    """Makes all databases in this folder, where {} is their version, and returns that. With a password they are sealed."""
    databases = {"main_resource_info": {"RES_ID_INFO_MST": resources, "BUNDLE_INFO_MST": packages}, "applidata": world.tables(),
                 "userdata": {}, "watched_battle_id": {}}
    version = digest([databases, "sealed"] if password else databases)
    for name, held in databases.items():
        built.make(f"{folder.format(version)}/{name}", (held, COLUMNS[name], password),
                   lambda path, name=name, held=held: write(path, name, held, password))
    return version
