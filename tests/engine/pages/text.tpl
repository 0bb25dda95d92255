Text
  Back
    + UIPanel depth=0
    back pos=0,0,0
      + UITexture texture=back-home size=640,1136
    panel pos=0,250,0
      + UISprite atlas=pages sprite=panel-plain size=608,560
    p1 pos=0,330,0
      + UILabel size=500,0 align=left color=#1c1533 text="「石は鋏に、鋏は紙に、紙は石に勝つ。」迷ったら、相手の色を見よ。（ただし、[de5540]ちょっと[-]だけ！）ユーザーID 10024871 を Twitterへ送ります……ＡＰを100ジェムで回復しますか？\n→ ⇒ ∞ ※ 【大当たり】 ★ ☆ ♪ ～ 齟齬 鷗 𠮷野家 髙橋"
    p2 pos=0,120,0
      + UILabel text="15 とどまる 夜渡りツバメ 攻撃" fontSize=15 color=#1c1533
    p3 pos=0,90,0
      + UILabel text="17 とどまる 夜渡りツバメ 攻撃" fontSize=17 color=#1c1533
    p4 pos=0,60,0
      + UILabel text="21 とどまる 夜渡りツバメ 攻撃" fontSize=21 color=#1c1533
    p5 pos=0,25,0
      + UILabel text="27 とどまる 夜渡りツバメ 攻撃" fontSize=27 color=#1c1533
  Faded pos=0,-80,0
    + UIPanel depth=2 alpha=0.5
    l pos=0,0,0
      + UILabel text="対戦しよう 半分 Fade 12" fontSize=42 outlineWidth=8.4
    w pos=0,-60,0
      + UILabel text="対戦しよう 半分 Fade 12" fontSize=42 outlineWidth=8.4 face=title
  Turned pos=-160,-260,0 rot=0,0,12
    + UIPanel depth=3
    b pos=0,0,0
      + UISprite atlas=pages sprite=button-normal size=260,88
    l pos=0,4,0
      + UILabel text="はじめる" fontSize=27 outlineWidth=5
  Small pos=160,-260,0 scale=0.92,0.92,1
    + UIPanel depth=3
    b pos=0,0,0
      + UISprite atlas=pages sprite=button-no size=260,88
    l pos=0,4,0
      + UILabel text="キャンセル" fontSize=27 outlineWidth=5
  Masked pos=0,-430,0
    + UIPanel depth=4 clipSize=240,216 mask=t-dot-on
    b pos=0,0,0
      + UITexture texture=back-battle-stone size=300,532
  Lights
    + UIPanel depth=5
    a pos=220,-430,0
      + UISprite atlas=pages sprite=fx-hit size=128,128 blend=add
    b pos=-220,-430,0
      + UISprite atlas=pages sprite=t-circle size=200,200 blend=add
